import type { Timeslot, TimeUnit } from '../time';
import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

/** Fields that the service sends with a task and that live elsewhere in the store, or nowhere. */
const dropped = [
  'status',
  'assignments',
  'assignedMembers',
  'comments',
  'actions',
  'attachments',
  'defaultAttachment',
  'meeting',
  'tasklist',
  'tasklistPosition',
  'ganttPosition',
  'ganttWhatPosition',
  'start',
  'finish',
  'predecessors',
  'successors',
  'minStart',
  'maxFinish',
  'tempFinish',
  'duration',
  'labels',
  'customValues',
  'firstTimelog',
  'lastTimelog',
  'globalTimelogs',
] as const;
const droppedFields = new Set(dropped);
const droppedFieldsAndTimeblock = new Set([...dropped, 'timeblock']);

type DroppedField = (typeof dropped)[number];
type Payload = Partial<Server.TaskRow & Omit<Server.Task, keyof Server.TaskRow>>;

/** The sums of a task's timelogs, in quarters of a unit. */
export interface TaskTotals {
  plan: number | null;
  toPlan: number | null;
  estimated: number | null;
  achieved: number | null;
  remaining: number | null;
  total: number | null;
  maxTotal: number | null;
  isComputedCompletion: boolean;
}

/** A task's place in time and among its neighbours, with the bounds that links and timelogs leave it. */
export interface TaskGantt {
  start: Timeslot | null;
  finish: Timeslot | null;
  predecessors: Server.Id[];
  successors: Server.Id[];
  [bound: string]: unknown;
}

export interface Task extends Omit<Server.TaskBase, DroppedField> {
  description?: string;
  createdAt?: string;
  createdBy?: string;
  assignedMembersIds: Server.Id[];
  labelsIds: Server.Id[];
  commentsIds?: Server.Id[];
  actionsIds?: Server.Id[];
  actionsDoneIds?: Server.Id[];
  attachmentsIds?: Server.Id[];
  timelogsIds?: Server.Id[];
  meetingId?: Server.Id | null;
  subscriptionCustomValues?: Server.CustomValue[];
  memberPricings?: (Server.Pricing & { memberId: Server.Id })[];
  membersTimelogUnitOnTask?: { memberId: Server.Id; unit: TimeUnit }[];
  gantt: TaskGantt;
  timelog?: TaskTotals;
  timelogInHours?: TaskTotals;
  timeOffset?: number;
  timeblock?: null;
}

export const tasksDef = defineCollection<
  Task,
  { [Field in DroppedField]?: unknown } & { timeblock?: unknown }
>()({
  key: 'tasks',
  idKey: 'id',
  entitySetter: (task) => without(task, task.timeblock ? droppedFieldsAndTimeblock : droppedFields) as Task,
});

export const TASKS_INPUTS_LENGTHS = { ADD_TASK_INPUT_LENGTH: 70 } as const;

export type { Payload as TaskPayload };
