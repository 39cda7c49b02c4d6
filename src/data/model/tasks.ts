import type { Timeslot } from '../time';
import { defineCollection, type Filled } from './collection';
import type { HistoryEvent } from './historyEvents';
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
  'maxStart',
  'minFinish',
  'maxFinish',
  'tempFinish',
  'duration',
  'labels',
  'customValues',
  'firstTimelog',
  'lastTimelog',
  'globalTimelogs',
  'lastModified',
] as const;

/** Mostly null, and then not kept. */
const rareFields = [
  'completedAt',
  'reminderOffset',
  'reminderDate',
  'userReminderOffset',
  'userReminderDate',
  'recurringRule',
  'recurringTask',
  'recurringInstanceId',
  'lastModifiedCompletion',
  'lastModifiedActions',
  'lastModifiedTimelog',
  'lastModifiedAttachments',
  'lastModifiedComments',
] as const;

const trim = without(dropped, rareFields);
const trimWithTimeblock = without([...dropped, 'timeblock'], rareFields);

const blank = {
  planningMode: null,
  isAnytime: null,
  length: null,
  unit: null,
  commentCount: 0,
  actionCount: 0,
  actionDoneCount: 0,
  attachmentCount: 0,
  lastSeen: {},
};

type RareField = (typeof rareFields)[number];
type DroppedField = (typeof dropped)[number];
/** A task as any answer of the service may carry it. */
export type TaskPayload = Pick<Server.Task, 'id'> & Partial<Server.Task>;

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

/** What the anchored tasks before and after a task leave it. */
export interface AnchorBounds {
  minStart: Timeslot | null;
  minFinishFromStart: Timeslot | null;
  maxStart: Timeslot | null;
  maxFinishFromStart: Timeslot | null;
  minFinish: Timeslot | null;
  minStartFromFinish: Timeslot | null;
  maxFinish: Timeslot | null;
  maxStartFromFinish: Timeslot | null;
}

/** A task's place in time and among its neighbours. It has no bounds until an anchor gives it some. */
export interface TaskGantt extends Partial<AnchorBounds> {
  start: Timeslot | null;
  finish: Timeslot | null;
  predecessors: Server.Id[];
  successors: Server.Id[];
  /** The link to each successor. A list, since engines keep a layout for every record whose keys are ids. */
  links: Pick<Server.Link, 'id' | 'taskTo'>[];
  /** The latest start and the earliest finish that the dated timelogs leave. */
  maxTimelogsStart?: Timeslot | null;
  minTimelogsFinish?: Timeslot | null;
}

type OnlyInFullAnswers = Omit<Server.Task, keyof Server.TaskBase | DroppedField>;

export interface Task
  extends Omit<Filled<Server.TaskBase, keyof typeof blank>, DroppedField | RareField>,
    Partial<Pick<Server.TaskBase, RareField>>,
    Partial<OnlyInFullAnswers> {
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
  membersTimelogUnitOnTask?: { memberId: Server.Id; unit: Server.TimeUnit }[];
  gantt: TaskGantt;
  timelog?: TaskTotals;
  timelogInHours?: TaskTotals;
  /** How far the work overruns the task's length. */
  timeOffset?: number;
  timeblock?: null;
  receivedTaskHistoryIds?: HistoryEvent['id'][];
  taskHistoryCount?: number;
}

export const tasksDef = defineCollection<
  Task,
  { [Field in DroppedField]?: unknown } & { timeblock?: unknown }
>()({
  key: 'tasks',
  idKey: 'id',
  entitySetter: (task) => (task.timeblock ? trimWithTimeblock(task) : trim(task)) as Task,
  blank: { ...blank, assignedMembersIds: [], labelsIds: [] },
});

/** In the order in which they are offered: quarter hours from the start, then 3000 a date, 1000 late, 2000 completed. */
export const REMINDER_VALUES: readonly Server.Reminder[] = [
  -672, -288, -192, -96, -8, -4, -2, -1, 0, 3000, 1, 2, 4, 8, 1000, 2000,
];

export const TASKS_INPUTS_LENGTHS = { ADD_TASK_INPUT_LENGTH: 70 } as const;
