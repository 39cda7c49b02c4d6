import type * as Server from '@/data/model/server';
import { computeTaskBoundariesFromTimelog } from '@/data/rules/timelogBounds';
import type { WorkHours } from '@/data/time';
import { workHoursOf } from '../changes/plans';
import { planOf, type Scheduled } from '../changes/schedule';
import { levelIn, sees } from '../rights';
import type { Action, Project, State, Task, Timelog } from '../state';
import { fullName, projectMemberAnswer, type Reader } from './people';

/** Where the tasks of a project stand, in its lists and among their links. Walked once for a whole page. */
interface Places {
  project: Project;
  level: Server.Level;
  inList: Map<Server.Id, number>;
  inGantt: Map<Server.Id, number>;
  inListGantt: Map<Server.Id, number>;
  predecessors: Map<Server.Id, Server.Id[]>;
  successors: Map<Server.Id, Server.Id[]>;
  workHours: WorkHours;
  /** With the bounds that anchored tasks leave them; worked out only once a task with planned time needs them. */
  bound?: Map<Server.Id, Scheduled>;
}

const positions = (...lists: Server.Id[][]) =>
  new Map(lists.flatMap((list) => list.map((id, position) => [id, position] as const)));

const placesIn = ({ state, user }: Reader, project: Project): Places => {
  const tasklists = project.tasklists.map((id) => state.tasklists.get(id)!);
  const neighbours = (from: 'taskFrom' | 'taskTo', to: 'taskFrom' | 'taskTo') => {
    const found = new Map<Server.Id, Server.Id[]>();
    for (const link of project.links) found.set(link[from], [...(found.get(link[from]) ?? []), link[to]]);
    return found;
  };
  return {
    project,
    workHours: workHoursOf(project),
    level: levelIn(user, project),
    inList: positions(...tasklists.map(({ open, completed }) => [...open, ...completed])),
    inGantt: positions(project.gantt),
    inListGantt: positions(...tasklists.map((tasklist) => tasklist.gantt)),
    predecessors: neighbours('taskTo', 'taskFrom'),
    successors: neighbours('taskFrom', 'taskTo'),
  };
};

const totalOf = ({ estimated, achieved, remaining }: Timelog): number | null => {
  if (remaining !== null) return (achieved ?? 0) + remaining;
  return estimated === null ? achieved : Math.max(estimated, achieved ?? 0);
};

export const timelogAnswer = (task: Task, timelog: Timelog): Required<Server.Timelog> => ({
  ...timelog,
  taskId: task.id,
  total: totalOf(timelog),
});

/** A task that the reader may not see keeps its place and its time, and tells nothing else. */
const hidden = {
  name: null,
  hasAccess: false,
  commentCount: 0,
  actionCount: 0,
  actionDoneCount: 0,
  attachmentCount: 0,
} as const;

const NO_BOUNDS = { maxStart: null, minFinish: null };

/** The latest start and the earliest finish that the time planned on periods leaves. */
const boundsOf = (
  state: State,
  places: Places,
  task: Task,
): Pick<Server.TaskBase, 'maxStart' | 'minFinish'> => {
  if (!task.timelogs.some(({ periodDate, estimated }) => periodDate !== null && estimated)) return NO_BOUNDS;
  places.bound ??= new Map(planOf(state, places.project).tasks.map((one) => [one.id, one]));
  const { gantt } = computeTaskBoundariesFromTimelog(
    places.bound.get(task.id)!,
    task.timelogs,
    places.workHours,
  ).computedTask;
  return { maxStart: gantt.maxTimelogsStart ?? null, minFinish: gantt.minTimelogsFinish ?? null };
};

const baseAnswer = (
  { state, user }: Reader,
  places: Places,
  task: Task,
): Server.TaskBase & Server.TaskPositions => {
  const reminder = task.reminders[user.id];
  return {
    id: task.id,
    project: task.project,
    tasklist: task.tasklist,
    number: task.number,
    name: task.name,
    hasAccess: true,
    completion: task.completion,
    isImportant: task.isImportant,
    isConfidential: task.isConfidential,
    isAnchor: task.isAnchor,
    isMilestone: task.isMilestone,
    tasklistPosition: places.inList.get(task.id) ?? 0,
    ganttPosition: places.inGantt.get(task.id) ?? 0,
    ganttWhatPosition: places.inListGantt.get(task.id) ?? 0,
    completedAt: task.completedAt,
    planningMode: task.planningMode,
    isAnytime: task.isAnytime,
    length: task.length,
    unit: task.unit,
    start: task.start,
    finish: task.finish,
    ...boundsOf(state, places, task),
    predecessors: places.predecessors.get(task.id) ?? [],
    successors: places.successors.get(task.id) ?? [],
    reminderOffset: task.reminderOffset,
    reminderDate: task.reminderDate,
    userReminderOffset: reminder?.offset ?? null,
    userReminderDate: reminder?.date ?? null,
    recurringRule: task.recurringRule,
    recurringTask: task.recurringTask,
    recurringInstanceId: task.recurringInstanceId,
    commentCount: task.comments.length,
    actionCount: task.actions.length,
    actionDoneCount: task.actions.filter((action) => action.done).length,
    attachmentCount: task.attachments.length,
    lastModified: task.lastModified,
    lastModifiedCompletion: task.lastModifiedCompletion,
    lastModifiedActions: task.lastModifiedActions,
    lastModifiedTimelog: task.lastModifiedTimelog,
    lastModifiedAttachments: task.lastModifiedAttachments,
    lastModifiedComments: task.lastModifiedComments,
    lastSeen: task.lastSeen[user.id] ?? {},
  };
};

const rowAnswer = (reader: Reader, places: Places, task: Task): Server.TaskRow => {
  const dated = task.timelogs
    .filter((timelog) => timelog.periodDate !== null)
    .sort((one, other) => one.periodDate!.localeCompare(other.periodDate!));
  const [first, last] = [dated[0], dated.at(-1)];
  const hasAccess = sees(reader.user, places.level, task);
  return {
    ...baseAnswer(reader, places, task),
    assignedMembers: task.members.map((member) => member.id),
    labels: hasAccess ? task.labels : [],
    globalTimelogs: task.timelogs
      .filter((timelog) => timelog.periodDate === null)
      .map((timelog) => timelogAnswer(task, timelog)),
    firstTimelog: first ? timelogAnswer(task, first) : null,
    lastTimelog: last ? timelogAnswer(task, last) : null,
    ...(!hasAccess && hidden),
  };
};

/** Gives the rows of tasks, whatever projects they come from. Made anew for each answer. */
export const rowsFor = (reader: Reader) => {
  const known = new Map<Server.Id, Places>();
  return (task: Task): Server.TaskRow => {
    const places = known.get(task.project) ?? placesIn(reader, reader.state.projects.get(task.project)!);
    known.set(task.project, places);
    return rowAnswer(reader, places, task);
  };
};

export const actionAnswer = (state: State, task: Task, action: Action): Server.Action => {
  const project = state.projects.get(task.project)!;
  const member = project.members.find(({ id }) => id === action.member);
  return {
    ...action,
    position: task.actions.indexOf(action),
    member: member ? projectMemberAnswer(state, member) : null,
  };
};

export const taskAnswer = (reader: Reader, task: Task): Server.Task => {
  const { state } = reader;
  const project = state.projects.get(task.project)!;
  const creator = state.users.get(task.createdBy);
  return {
    ...baseAnswer(reader, placesIn(reader, project), task),
    description: task.description,
    createdAt: task.createdAt,
    createdBy: creator ? fullName(creator) : '',
    assignedMembers: task.members.map((member) => ({
      ...member,
      timelogs: task.timelogs
        .filter((timelog) => timelog.memberId === member.id)
        .map((timelog) => timelogAnswer(task, timelog)),
    })),
    labels: task.labels.flatMap((id) => project.labels.filter((label) => label.id === id)),
    comments: task.comments,
    actions: task.actions.map((action) => actionAnswer(state, task, action)),
    attachments: task.attachments,
    meeting: task.meeting,
    customValues: task.customValues,
    timeUnit: task.timeUnit,
    globalEstimation: task.globalEstimation,
    estimated: task.estimated,
    achieved: task.achieved,
    remaining: task.remaining,
    pricing: task.pricing,
    externalResources: [],
    workflow: null,
  };
};
