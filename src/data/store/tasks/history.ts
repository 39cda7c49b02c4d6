import type { Store } from '@/data/manager/storeTypes';
import type { Link, Member, TaskAction, TaskAttachment, TaskComment, Timelog } from '@/data/model';
import type { CustomValue, Id, Label, Pricing, Task as ServerTask } from '@/data/model/server';

/** The number of an event inside its kind, as `TASK_EVENT_IDS` lists them. */
type EventId = number;
type Workflow = ServerTask['workflow'] | undefined;

/** The amounts of a timelog that the history follows, and the start hours. */
export const TIMELOG_FIELDS = ['estimated', 'achieved', 'remaining'] as const;
export const OFFSET_FIELDS = ['startOffset', 'achievedStartOffset'] as const;

/** What is written to a timelog; `deletedTimelog` marks a removal. */
export type WrittenTimelog = Partial<Timelog> & { deletedTimelog?: unknown };

const notBuilt = (): never => {
  throw new Error('Not built yet');
};

export const setTaskHistory = (_store: Store, _taskId: Id, _eventId: EventId): void => notBuilt();
export const setTaskActionHistory = (
  _store: Store,
  _action: TaskAction & { position?: number },
  _eventId: EventId,
  _taskId: Id,
): void => notBuilt();
export const setTaskCommentHistory = (
  _store: Store,
  _comment: Pick<TaskComment, 'id'>,
  _eventId: EventId,
  _taskId: Id,
): void => notBuilt();
export const setTaskDependicyHistory = (_store: Store, _link: Link, _eventId: EventId): void => notBuilt();
export const setTaskStartHistory = (_store: Store, _taskId: Id, _eventId: EventId): void => notBuilt();
export const setTaskEndHistory = (_store: Store, _taskId: Id, _eventId: EventId): void => notBuilt();
export const setTaskFileHistory = (
  _store: Store,
  _attachment: Pick<TaskAttachment, 'id'>,
  _eventId: EventId,
  _taskId: Id,
): void => notBuilt();
export const setTaskLabelHistory = (_store: Store, _label: Label, _eventId: EventId, _taskId: Id): void =>
  notBuilt();
export const setTaskMemberHistory = (
  _store: Store,
  _member: Pick<Member, 'id'>,
  _eventId: EventId,
  _taskId: Id,
): void => notBuilt();
export const setTaskMemberBudgetHistory = (
  _store: Store,
  _taskId: Id,
  _memberId: Id,
  _pricing: Partial<Pricing>,
): void => notBuilt();
export const setTaskTimelogHistory = (
  _store: Store,
  _taskId: Id,
  _memberId: Id,
  _periodDate: string | null | undefined,
  _eventId: EventId,
): void => notBuilt();
export const setTaskTimelogBudgetHistory = (
  _store: Store,
  _timelog: Timelog,
  _pricing: Partial<Pricing>,
  _taskId: Id,
): void => notBuilt();
export const setTaskTimelogCustomFieldsHistory = (
  _store: Store,
  _projectId: Id,
  _taskId: Id,
  _memberId: Id,
  _entry: CustomValue,
  _value: unknown,
  _index: number,
  _periodDate: string | null | undefined,
): void => notBuilt();
export const setTaskTimelogTimeHistory = (
  _store: Store,
  _oldTimelog: Partial<Timelog>,
  _values: WrittenTimelog,
  _taskId: Id,
  _memberId: Id,
): void => notBuilt();
export const setTaskWorkflowHistory = (
  _store: Store,
  _oldWorkflow: Workflow,
  _newWorkflow: Workflow,
  _eventId: EventId,
  _taskId: Id,
): void => notBuilt();
