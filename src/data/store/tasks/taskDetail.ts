import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model/members';
import type { Project } from '@/data/model/projects';
import type { Id } from '@/data/model/server';
import type { Task } from '@/data/model/tasks';
import { getTimelogBoundaries, type TimelogBoundaries } from '@/data/model/timelogBoundaries';
import type { Timelog } from '@/data/model/timelogs';
import { sumOf } from '@/data/rules/amounts';
import { asAccountMembers, type KnownMember } from '../accounts/accountMembers';
import { getProjectWorkHours } from './gantt';

type Collections = Store['collections'];
type MemberTime = Pick<Timelog, 'estimated' | 'achieved' | 'remaining' | 'total'>;
type PlacedTimelog = Timelog & TimelogBoundaries;

/** Somebody on a task, with the time they have there. */
interface TaskMember extends KnownMember {
  /** The timelog over the whole task, or the sums of the dated ones. */
  timelog: MemberTime;
  timelogs: PlacedTimelog[];
}

const isWhole = (timelog: Timelog) => !timelog.periodDate;

const sumUp = (timelogs: readonly Timelog[]): MemberTime => ({
  estimated: sumOf(timelogs.map(({ estimated }) => estimated)),
  achieved: sumOf(timelogs.map(({ achieved }) => achieved)),
  remaining: sumOf(timelogs.map(({ remaining }) => remaining)),
  total: sumOf(timelogs.map(({ total }) => total)),
});

/** The timelogs of a task, each with its place in time. */
export const getPlacedTimelogs = (store: Store, task: Task): PlacedTimelog[] => {
  const workHours = getProjectWorkHours(store, task.project);
  return store.collections
    .get('taskTimelogs')
    .getEntities(task.timelogsIds)
    .map((timelog) => getTimelogBoundaries(timelog, workHours, task));
};

/** The tasks of a project in the order of its Gantt, with their people, time and labels. */
export const getGanttTasks = (store: Store, project: Project | undefined) =>
  store.collections
    .get('tasks')
    .getEntities(project?.ganttTasksIds)
    .map((task) => ({
      ...task,
      assignedMembers: store.collections.get('members').getEntities(task.assignedMembersIds),
      timelogs: getPlacedTimelogs(store, task),
      labels: store.collections.get('labels').getEntities(task.labelsIds),
    }));

export function getTaskMembers(store: Store, task: Task): TaskMember[] {
  const timelogs = getPlacedTimelogs(store, task);
  const asAccountMember = asAccountMembers(store);
  return store.collections
    .get('members')
    .getEntities(task.assignedMembersIds)
    .map((member) => {
      const ofMember = timelogs.filter(({ memberId }) => memberId === getUserMemberIdIfExisting(member));
      const timelog = ofMember.find(isWhole) ?? sumUp(ofMember);
      return { ...asAccountMember(member), timelog, timelogs: ofMember };
    });
}

/** Finds the member of a project behind a user. */
export const findAuthor = (collections: Collections, projectId: Id) => {
  const { members = [] } = collections.get('projects').getEntity(projectId) ?? {};
  const ofProject = collections.get('members').getEntities(members.map(({ memberId }) => memberId));
  return (userId: Id): Member | undefined => ofProject.find(({ relatedUser }) => relatedUser?.id === userId);
};

export function getTaskCommentsWithAuthors(collections: Collections, projectId: Id, task: Task | undefined) {
  if (!task?.commentsIds) return null;
  const authorOf = findAuthor(collections, projectId);
  return collections
    .get('comments')
    .getEntities(task.commentsIds)
    .map((comment) => ({ ...comment, createdByMember: authorOf(comment.createdBy) }));
}

export function getTaskAttachmentsWithUploaders(
  collections: Collections,
  projectId: Id,
  task: Task | undefined,
) {
  if (!task?.attachmentsIds) return null;
  const authorOf = findAuthor(collections, projectId);
  return collections
    .get('taskAttachments')
    .getEntities(task.attachmentsIds)
    .map((attachment) => ({ ...attachment, uploadedByMember: authorOf(attachment.uploadedBy) }));
}
