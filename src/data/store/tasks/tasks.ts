import type { Store } from '@/data/manager/storeTypes';
import type { Label, Member, Task, TaskPayload } from '@/data/model';
import { hasFinish, hasStart, isPlanned, type MaybeTimeslot } from '@/data/time';
import { getUserAccountId, getUserId } from '../accounts/currentUser';
import { getProjectWorkHours, initSingleGanttTasks } from './gantt';
import { spreadTask } from './spreadTask';
import { updateTaskTimelogTotals } from './totals';

export interface AssignedMember extends Member {
  isUser: boolean;
  isAccountMember: boolean;
}
export interface TaskWithRelatedEntities extends Task {
  assignedMembers: AssignedMember[];
  labels: Label[];
}

/** Spreads tasks of the service over the collections. Links and bounds follow with `initGanttLinks`, `initAnchors`. */
export function setTasks(store: Store, payloads: readonly TaskPayload[]) {
  const { collections } = store;
  const spread = payloads.map((payload) =>
    spreadTask(payload, collections.get('tasks').getEntity(payload.id)),
  );
  for (const { task } of spread) {
    const { tasklist, assignedMembersIds } = task;
    if (!tasklist || !assignedMembersIds?.length) continue;
    collections.get('tasklists').updateEntityArray(tasklist, 'assignedMembersIds', assignedMembersIds);
  }
  collections.get('comments').setEntities(spread.flatMap(({ comments }) => comments));
  collections.get('taskActions').setEntities(spread.flatMap(({ actions }) => actions));
  collections.get('taskAttachments').setEntities(spread.flatMap(({ attachments }) => attachments));
  collections.get('taskMeetings').setEntities(spread.flatMap(({ meetings }) => meetings));
  collections.get('labels').setEntities(spread.flatMap(({ labels }) => labels));
  collections.get('taskTimelogs').setEntities(spread.flatMap(({ timelogs }) => timelogs));
  initSingleGanttTasks(
    store,
    spread.map(({ task }) => task),
  );
  for (const { id } of payloads) updateTaskTimelogTotals(store, id);
}

/** Members of a project are shown by their record in the user's account, if they have one. */
export function getTaskWithRelatedEntities(store: Store, task: Task): TaskWithRelatedEntities {
  const userId = getUserId(store);
  const members = store.collections.get('members');
  const ofAccount = members.getEntities(
    store.collections.get('accounts').getEntity(getUserAccountId(store))?.membersIds,
  );
  const findInAccount = ({ id, relatedUser }: Member) =>
    ofAccount.find((member) =>
      relatedUser ? member.relatedUser?.userMember === relatedUser.userMember : member.id === id,
    );
  return {
    ...task,
    assignedMembers: members.getEntities(task.assignedMembersIds).map((member) => {
      const accountMember = findInAccount(member);
      return {
        ...(accountMember ?? member),
        isUser: !!member.relatedUser && member.relatedUser.id === userId,
        isAccountMember: !!accountMember,
      };
    }),
    labels: store.collections.get('labels').getEntities(task.labelsIds),
  };
}

/** Whether a schedule falls outside worked time; null while nothing is planned. */
export function getNewIsAnytime(
  store: Store,
  projectId: Task['project'],
  schedule: { planningMode: Task['planningMode']; start?: MaybeTimeslot; finish?: MaybeTimeslot },
) {
  const { planningMode, start, finish } = schedule;
  if (!isPlanned(planningMode)) return null;
  if (store.collections.get('projects').getEntity(projectId)?.isPro === false) return true;
  const workHours = getProjectWorkHours(store, projectId);
  if (!workHours) return false;
  return (
    (hasStart(planningMode) && !workHours.isWorking(start)) ||
    (hasFinish(planningMode) && !workHours.isWorkingEnd(finish))
  );
}
