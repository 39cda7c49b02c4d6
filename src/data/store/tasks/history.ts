import { camelToSnake } from '@/data/manager/path';
import type { Store } from '@/data/manager/storeTypes';
import {
  EVENTWHAT_TASK,
  EVENTWHAT_TASKACTION,
  EVENTWHAT_TASKCOMMENT,
  EVENTWHAT_TASKDEPENDENCY,
  EVENTWHAT_TASKFILE,
  EVENTWHAT_TASKFINISH,
  EVENTWHAT_TASKLABEL,
  EVENTWHAT_TASKMEMBER,
  EVENTWHAT_TASKSTART,
  EVENTWHAT_TASKWORKFLOW,
  TASK_EVENT_IDS,
} from '@/data/model/historyEventIds';
import type { HistoryEvent } from '@/data/model/historyEvents';
import type { Member } from '@/data/model/members';
import type { Id, Label, Pricing } from '@/data/model/server';
import type { Link, TaskAction, TaskAttachment, TaskComment } from '@/data/model/taskDetails';
import type { Task } from '@/data/model/tasks';
import type { MaybeTimeslot } from '@/data/time';
import { findTasklist } from './findTasklist';
import { addHistoryEvent, type EventId, getMemberName } from './historyEvents';

export * from './timelogHistory';

const { task: ofTask, taskaction: ofAction, taskmember: ofMember } = TASK_EVENT_IDS;

const flagText = (flag: unknown) => (flag ? 'True' : 'False');

/** Events that show the new value; all others show the task's name. */
const newValues: Record<EventId, (task: Task) => HistoryEvent['description']> = {
  [ofTask.TASK_COMPLETE]: (task) => task.completion,
  [ofTask.TASK_COMPLETION]: (task) => task.completion,
  [ofTask.TASK_IMPORTANT]: (task) => flagText(task.isImportant),
  [ofTask.TASK_CONFIDENTIAL]: (task) => flagText(task.isConfidential),
  [ofTask.TASK_ANCHOR]: (task) => flagText(task.isAnchor),
  [ofTask.TASK_PLANNINGMODE]: (task) => task.planningMode,
  [ofTask.TASK_REMINDER]: (task) => task.reminderOffset ?? null,
  [ofTask.TASK_RECURRING_RULE]: (task) => task.recurringRule ?? null,
};

export function setTaskHistory(store: Store, taskId: Id, eventId: EventId) {
  const { collections } = store;
  const task = collections.get('tasks').getEntity(taskId);
  if (!task) return;
  const project = collections.get('projects').getEntity(task.project);
  const tasklistName = findTasklist(collections, task.project, taskId)?.name;
  const isCompletion = eventId === ofTask.TASK_COMPLETE || eventId === ofTask.TASK_COMPLETION;
  const newValue = newValues[eventId];
  addHistoryEvent(store, taskId, {
    what: EVENTWHAT_TASK,
    eventId,
    whatId: taskId,
    description: newValue ? newValue(task) : task.name,
    params: {
      taskName: task.name,
      tasklistName,
      projectName: project?.name,
      ...(isCompletion && { newCompletion: task.completion }),
      ...(eventId === ofTask.TASK_MOVELIST && { oldTasklistName: tasklistName }),
    },
  });
}

/** The action as it was before the change: its name and its member may be gone since. */
export function setTaskActionHistory(store: Store, action: TaskAction, eventId: EventId, taskId: Id) {
  const { collections } = store;
  const stored = collections.get('taskActions').getEntity(action.id) ?? action;
  const place = collections.get('tasks').getEntity(taskId)?.actionsIds?.indexOf(action.id) ?? -1;
  addHistoryEvent(store, taskId, {
    what: EVENTWHAT_TASKACTION,
    eventId,
    whatId: stored.id,
    description: eventId === ofAction.TASK_ACTION_COMPLETE ? flagText(stored.done) : stored.name,
    params: {
      actionName: stored.name,
      username: getMemberName(store, stored.memberId ?? action.memberId),
      actionPosition: place < 0 ? undefined : place + 1,
      ...(eventId === ofAction.TASK_ACTION_RENAME && { oldActionName: action.name }),
    },
  });
}

export function setTaskCommentHistory(
  store: Store,
  { id }: Pick<TaskComment, 'id'>,
  eventId: EventId,
  taskId: Id,
) {
  const createdAt = store.collections.get('comments').getEntity(id)?.createdAt;
  addHistoryEvent(store, taskId, { what: EVENTWHAT_TASKCOMMENT, eventId, whatId: id, params: { createdAt } });
}

export function setTaskDependicyHistory(store: Store, { id, taskFrom, taskTo }: Link, eventId: EventId) {
  const taskName = store.collections.get('tasks').getEntity(taskTo)?.name;
  addHistoryEvent(store, taskFrom, {
    what: EVENTWHAT_TASKDEPENDENCY,
    eventId,
    whatId: id,
    params: { taskName },
  });
}

const timeText = (time: MaybeTimeslot) => time && `{${time.date} @ ${time.offset} | ${time.unit}}`;

const timeHistory =
  (what: typeof EVENTWHAT_TASKSTART | typeof EVENTWHAT_TASKFINISH, end: 'start' | 'finish') =>
  (store: Store, taskId: Id, eventId: EventId) => {
    const taskTime = timeText(store.collections.get('tasks').getEntity(taskId)?.gantt?.[end]);
    addHistoryEvent(store, taskId, { what, eventId, whatId: taskId, params: { taskTime } });
  };
export const setTaskStartHistory = timeHistory(EVENTWHAT_TASKSTART, 'start');
export const setTaskEndHistory = timeHistory(EVENTWHAT_TASKFINISH, 'finish');

export function setTaskFileHistory(
  store: Store,
  { id }: Pick<TaskAttachment, 'id'>,
  eventId: EventId,
  taskId: Id,
) {
  const fileName = store.collections.get('taskAttachments').getEntity(id)?.filename;
  addHistoryEvent(store, taskId, { what: EVENTWHAT_TASKFILE, eventId, whatId: id, params: { fileName } });
}

export function setTaskLabelHistory(store: Store, { id }: Pick<Label, 'id'>, eventId: EventId, taskId: Id) {
  const label = store.collections.get('labels').getEntity(id);
  addHistoryEvent(store, taskId, {
    what: EVENTWHAT_TASKLABEL,
    eventId,
    whatId: id,
    description: label?.color,
    params: { labelName: label?.name },
  });
}

export function setTaskMemberHistory(store: Store, { id }: Pick<Member, 'id'>, eventId: EventId, taskId: Id) {
  const username = getMemberName(store, id);
  addHistoryEvent(store, taskId, { what: EVENTWHAT_TASKMEMBER, eventId, whatId: id, params: { username } });
}

export function setTaskMemberBudgetHistory(
  store: Store,
  taskId: Id,
  memberId: Id,
  pricing: Partial<Pricing>,
) {
  const [[name = '', budgetValue] = []] = Object.entries(pricing);
  addHistoryEvent(store, taskId, {
    what: EVENTWHAT_TASKMEMBER,
    eventId: ofMember.EVENTID_TASKMEMBER_BUDGET,
    description: camelToSnake(name),
    params: { username: getMemberName(store, memberId), budgetValue },
  });
}

type Workflow = Task['workflow'];

export function setTaskWorkflowHistory(
  store: Store,
  oldWorkflow: Workflow,
  newWorkflow: Workflow,
  eventId: EventId,
  taskId: Id,
) {
  addHistoryEvent(store, taskId, {
    what: EVENTWHAT_TASKWORKFLOW,
    eventId,
    whatId: (oldWorkflow ?? newWorkflow)?.id,
    params: {
      oldWorkflowName: oldWorkflow?.name,
      workflowName: newWorkflow?.name,
      previousState: oldWorkflow?.taskCurrentState?.name,
      state: newWorkflow?.taskCurrentState?.name,
    },
  });
}
