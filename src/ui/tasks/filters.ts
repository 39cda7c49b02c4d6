import type { Member, Task } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getDateObjFromTimeslot, hasFinish, hasStart, isPlanned } from '@/data/time';

/** The texts under which choices are kept on the device and with the user's preferences. */
export const taskFilters = {
  ALL: 'ALL',
  NOT_COMPLETED: 'NOT_COMPLETED',
  COMPLETED: 'COMPLETED',
  LATE: 'LATE',
  PLANNED: 'PLANNED',
  NOT_PLANNED: 'NOT_PLANNED',
  ANCHORED: 'ANCHORED',
  NOT_ANCHORED: 'NOT_ANCHORED',
} as const;
export type TaskFilter = keyof typeof taskFilters;
export const INITIAL_TASK_FILTER: TaskFilter = taskFilters.ALL;

/** A member filter is one of these or the id of a member. */
export const ALL_MEMBERS_FILTER_KEY = 'ALL_MEMBERS';
export const NO_MEMBER_FILTER_KEY = 'NO_MEMBER';
export const INITIAL_MEMBER_FILTER = ALL_MEMBERS_FILTER_KEY;

export const displayTaskDateOptions = {
  START_DATE: 'START_DATE',
  END_DATE: 'END_DATE',
  DURATION: 'DURATION',
} as const;
export type DisplayTaskDate = keyof typeof displayTaskDateOptions;
export const DEFAULT_DISPLAY_TASK_DATE: DisplayTaskDate = displayTaskDateOptions.START_DATE;
export const DEFAULT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW = false;
export const DEFAULT_DISPLAY_TASK_NUMBER = false;

interface Filters {
  taskFilter: TaskFilter;
  /** All members when there is none. */
  memberFilter?: string | null;
  /** Hidden whatever the filters say. */
  filteredTaskIds?: readonly Id[];
}

type FilteredTask = Task & { assignedMembers?: readonly Pick<Member, 'id'>[] };

const isScheduled = ({ planningMode }: Task) =>
  isPlanned(planningMode) || hasStart(planningMode) || hasFinish(planningMode);

const isLate = ({ completion, gantt }: Task) => {
  const finish = getDateObjFromTimeslot(gantt?.finish);
  return completion < 100 && !!finish && finish.getTime() < Date.now();
};

const predicates: Record<TaskFilter, (task: Task) => boolean> = {
  ALL: () => true,
  NOT_COMPLETED: ({ completion }) => completion < 100,
  COMPLETED: ({ completion }) => completion === 100,
  LATE: isLate,
  PLANNED: isScheduled,
  NOT_PLANNED: (task) => !isScheduled(task),
  ANCHORED: ({ isAnchor }) => isAnchor === true,
  NOT_ANCHORED: ({ isAnchor }) => isAnchor !== true,
};

const isOfMember = ({ assignedMembers = [] }: FilteredTask, memberFilter: string) =>
  memberFilter === NO_MEMBER_FILTER_KEY
    ? assignedMembers.length === 0
    : assignedMembers.some(({ id }) => id === memberFilter);

/** Tells whether a task is shown. Milestones are everybody's: their two filters take no notice of the member. */
export const getTaskFilterCallback = ({ taskFilter, memberFilter, filteredTaskIds = [] }: Filters) => {
  const hiddenIds = new Set(filteredTaskIds);
  const isChosen = predicates[taskFilter] ?? predicates.ALL;
  const ofAllMembers =
    !memberFilter || taskFilter === taskFilters.ANCHORED || taskFilter === taskFilters.NOT_ANCHORED;
  return (task: FilteredTask) =>
    !hiddenIds.has(task.id) &&
    task.hasAccess === true &&
    typeof task.completion === 'number' &&
    isChosen(task) &&
    (ofAllMembers || isOfMember(task, memberFilter));
};
