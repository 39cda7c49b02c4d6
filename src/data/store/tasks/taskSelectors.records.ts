import type { OfTask } from '@/data/api/sharedPaths';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { convertUnit } from '@/data/model/convertUnit';
import type { Id, TimeUnit } from '@/data/model/server';
import type { Task } from '@/data/model/tasks';
import { groupByMember } from '@/data/rules/groupByMember';
import { getComputedTaskMemberTimelogs } from '@/data/rules/timelogs';
import { reduceTimelogsToTaskTimelogs } from '@/data/rules/totals';
import { timeUnitsKeys } from '@/data/time';
import { getAccountMembers } from '../accounts/accountMembers';
import { derived } from '../derived';
import { idsOf } from '../idLists';
import { findTasklist } from './findTasklist';
import { getProjectWorkHours } from './gantt';
import {
  getPlacedTimelogs,
  getTaskAttachmentsWithUploaders,
  getTaskCommentsWithAuthors,
  getTaskMembers,
} from './taskDetail';
import { type RelatedEntities, readRelatedEntities } from './tasks';

interface Of<Param> {
  store: Store;
  param: Param;
}

const getGanttTasks = ({ collections }: Store, projectId: Id) =>
  collections.get('tasks').getEntities(collections.get('projects').getEntity(projectId)?.ganttTasksIds);

/** Everything that the detail of a task shows. */
export const getTask = selector(({ store, param: { projectId, taskId } }: Of<OfTask>) => {
  const { collections } = store;
  const task = collections.get('tasks').getEntity(taskId);
  return {
    task,
    assignedMembers: task ? getTaskMembers(store, task) : [],
    actions: collections.get('taskActions').getEntities(task?.actionsIds),
    attachments: getTaskAttachmentsWithUploaders(collections, projectId, task),
    comments: getTaskCommentsWithAuthors(collections, projectId, task),
    labels: collections.get('labels').getEntities(task?.labelsIds),
    meeting: collections.get('taskMeetings').getEntity(task?.meetingId) ?? null,
  };
});

const withRelated = derived((task: Task, related: RelatedEntities) => ({ ...task, ...related }));

export const getProjectTasks = selector(({ store, param }: Of<{ projectId: Id }>) => {
  const relatedOf = readRelatedEntities(store);
  return { tasks: getGanttTasks(store, param.projectId).map((task) => withRelated(task, relatedOf(task))) };
});

export const getProjectTasksIds = selector(({ store, param }: Of<{ projectId: Id }>) => ({
  projectTasksIds: idsOf(getGanttTasks(store, param.projectId)),
}));

export const getTaskLabels = selector(({ store: { collections }, param }: Of<{ taskId: Id }>) => ({
  labels: collections.get('labels').getEntities(collections.get('tasks').getEntity(param.taskId)?.labelsIds),
}));

export const getTaskTasklist = selector(({ store: { collections }, param }: Of<OfTask>) => ({
  tasklist: findTasklist(collections, param.projectId, param.taskId),
}));

export const getTaskTimelogs = selector(({ store, param }: Of<{ taskId: Id }>) => {
  const task = store.collections.get('tasks').getEntity(param.taskId);
  return { timelogs: task ? getPlacedTimelogs(store, task) : [] };
});

/** The task with its amounts and the sums of its timelogs, in the given unit if there is one. */
export const getTaskTimelog = selector(({ store, param }: Of<OfTask & { unit?: TimeUnit | null }>) => {
  const task = store.collections.get('tasks').getEntity(param.taskId);
  if (!task) return { task };
  const { unit: toUnit } = param;
  const workHours = getProjectWorkHours(store, param.projectId);
  const timelogs = store.collections.get('taskTimelogs').getEntities(task.timelogsIds);
  const ofWholeTask = groupByMember(timelogs)
    .flatMap((ofMember) => getComputedTaskMemberTimelogs(ofMember, { toUnit, workHours }))
    .filter(({ periodType }) => !periodType);
  const { globalEstimation, estimated, achieved, remaining } = task;
  const unit = task.timeUnit ?? task.unit ?? timeUnitsKeys.days;
  const amounts = { unit, globalEstimation, estimated, achieved, remaining };
  const shown = toUnit && workHours ? convertUnit({ timelog: amounts, workHours, toUnit }) : amounts;
  return {
    task: { ...task, ...shown, unit: task.unit, timelog: reduceTimelogsToTaskTimelogs(ofWholeTask) },
  };
});

export const getAllTaskActions = selector(({ store }) => ({
  taskActions: store.collections.get('taskActions').getAllEntities(),
}));

export const getMainTimelogsUnitByMember = selector(({ store, param }: Of<{ memberId: Id }>) => ({
  mainTimelogsUnit: store.collections
    .get('taskTimelogs')
    .getAllEntities()
    .filter(({ periodType, memberId }) => !periodType && memberId === param.memberId)
    .map(({ id, memberId, unit }) => ({ id, memberId, unit })),
}));

/** The events of a task, their authors as the user's account knows them or else by name. */
export const getReceivedTaskHistory = selector(({ store, param }: Of<{ taskId: Id }>) => {
  const { collections } = store;
  const members = new Map(getAccountMembers(store).map((member) => [member.relatedUser?.id, member]));
  return {
    receivedTaskHistory: collections
      .get('historyEvents')
      .getEntities(collections.get('tasks').getEntity(param.taskId)?.receivedTaskHistoryIds)
      .map((event) => {
        const { who, whoId } = event;
        const author = whoId ? members.get(whoId) : undefined;
        return { ...event, who: author ?? (typeof who === 'string' ? { name: who } : who) };
      }),
  };
});
