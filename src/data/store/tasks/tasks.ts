import type { Store } from '@/data/manager/storeTypes';
import type { Label, Task, TaskPayload } from '@/data/model';
import { asAccountMembers, type KnownMember } from '../accounts/accountMembers';
import { initSingleGanttTasks } from './gantt';
import { joinTimelogs } from './joinTimelogs';
import { spreadTask } from './spreadTask';
import { updateTaskTimelogTotals } from './totals';

export interface RelatedEntities {
  assignedMembers: KnownMember[];
  labels: Label[];
}
export interface TaskWithRelatedEntities extends Task, RelatedEntities {}

/** Spreads tasks of the service over the collections. Links and bounds follow with `initGanttLinks`, `initAnchors`. */
export function setTasks(store: Store, payloads: readonly TaskPayload[]) {
  const { collections } = store;
  const spread = payloads.map((payload) =>
    spreadTask(payload, !collections.get('tasks').includes(payload.id)),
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
  spread.forEach(({ task, timelogs }, index) => {
    if (!task.timelogsIds) joinTimelogs(store, payloads[index]!, timelogs);
    updateTaskTimelogTotals(store, task.id);
  });
}

/** Reads people and labels of one task after the other: a list of tasks looks the account's members up once. */
export function readRelatedEntities(store: Store) {
  const members = store.collections.get('members');
  const asAccountMember = asAccountMembers(store);
  return ({ assignedMembersIds, labelsIds }: Task): RelatedEntities => ({
    assignedMembers: members.getEntities(assignedMembersIds).map(asAccountMember),
    labels: store.collections.get('labels').getEntities(labelsIds),
  });
}

export const getTaskWithRelatedEntities = (store: Store, task: Task): TaskWithRelatedEntities => ({
  ...task,
  ...readRelatedEntities(store)(task),
});
