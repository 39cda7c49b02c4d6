import {
  compareTimeslots,
  getFinishFromTimeblock,
  getStartFromTimeblock,
  hasFinish,
  hasStart,
  isPlanned,
  PLANNING_MODES,
  type PlanningMode,
  type Timeslot,
  type TimeUnitKey,
  timeUnitsKeys,
  type WorkHours,
} from '@/data/time';
import type { PlannedTask } from './plan';

const { START, FINISH, LENGTH, START_FINISH, START_LENGTH } = PLANNING_MODES;
const COMPONENTS = { start: START, finish: FINISH, length: LENGTH } as const;
type Component = (typeof COMPONENTS)[keyof typeof COMPONENTS];

/** A task's place in time. */
export interface Schedule {
  planningMode: PlanningMode | null;
  isAnytime: boolean | null;
  length: number | null;
  unit: TimeUnitKey | null;
  start: Timeslot | null;
  finish: Timeslot | null;
}

/** Personal projects, which are not `isPro`, know no working hours. */
export interface PlanCalendar {
  workHours: WorkHours;
  isPro: boolean;
}

/** Where it does not say whether every hour counts, the new schedule tells. */
export type PlanEdit = { isAnytime?: boolean | null } & (
  | { kind: 'start' | 'finish'; timeslot: Timeslot }
  | { kind: 'length'; length: number; unit?: TimeUnitKey }
  | { kind: 'timeblock'; timeblock: Timeslot & { length: number } }
  | { kind: 'removal'; of: keyof typeof COMPONENTS | 'timeblock' }
);

export const NO_SCHEDULE = {
  planningMode: null,
  isAnytime: null,
  length: null,
  unit: null,
  start: null,
  finish: null,
} satisfies Schedule;

export function scheduleOf(task: PlannedTask): Schedule {
  const { planningMode = null, isAnytime = null, length = null, unit = null, gantt } = task;
  return { planningMode, isAnytime, length, unit, start: gantt.start, finish: gantt.finish };
}

export const withSchedule = <T extends PlannedTask>(task: T, { start, finish, ...fields }: Schedule): T => ({
  ...task,
  ...fields,
  gantt: { ...task.gantt, start, finish },
});

/** A mode takes two components at most: the third follows from them. */
export function getNewPlanningMode(
  mode: PlanningMode | null | undefined,
  component: Component,
  add: boolean,
) {
  if (add && isPlanned(mode)) return mode!;
  const isFixed = (one: Component) => (one === component ? add : mode?.includes(one));
  return (Object.values(COMPONENTS).filter(isFixed).join('') || null) as PlanningMode | null;
}

/** Whether a schedule falls outside worked time; null as long as it lacks a component. */
export function needsAnytime(
  { planningMode, start, finish }: Pick<Schedule, 'planningMode' | 'start' | 'finish'>,
  { workHours, isPro }: PlanCalendar,
) {
  if (!isPlanned(planningMode)) return null;
  return (
    !isPro ||
    (hasStart(planningMode) && !workHours.isWorking(start)) ||
    (hasFinish(planningMode) && !workHours.isWorkingEnd(finish))
  );
}

function withAnytime(schedule: Schedule, edit: PlanEdit, calendar: PlanCalendar): Schedule {
  const needed = needsAnytime(schedule, calendar);
  return { ...schedule, isAnytime: needed === null || !calendar.isPro ? needed : (edit.isAnytime ?? needed) };
}

function withComponent(schedule: Schedule, edit: Exclude<PlanEdit, { kind: 'timeblock' }>): Schedule {
  if (edit.kind === 'removal') {
    if (edit.of === 'timeblock') return NO_SCHEDULE;
    const planningMode = getNewPlanningMode(schedule.planningMode, COMPONENTS[edit.of], false);
    return { ...schedule, planningMode, [edit.of]: null, unit: planningMode && schedule.unit };
  }
  const planningMode = getNewPlanningMode(schedule.planningMode, COMPONENTS[edit.kind], true);
  return edit.kind === 'length'
    ? {
        ...schedule,
        planningMode,
        length: edit.length,
        unit: edit.unit ?? schedule.unit ?? timeUnitsKeys.days,
      }
    : { ...schedule, planningMode, [edit.kind]: edit.timeslot, unit: edit.timeslot.unit };
}

/** The schedule after an edit, before its mode works out the third component. Client and service both go by it. */
export function editSchedule(schedule: Schedule, edit: PlanEdit, calendar: PlanCalendar): Schedule {
  if (edit.kind !== 'timeblock') return withAnytime(withComponent(schedule, edit), edit, calendar);
  const { timeblock } = edit;
  const { length, unit } = timeblock;
  const start = getStartFromTimeblock(timeblock);
  const block = withAnytime(
    { ...NO_SCHEDULE, planningMode: START_LENGTH, start, length, unit },
    edit,
    calendar,
  );
  const mode = schedule.planningMode;
  return {
    ...block,
    planningMode: isPlanned(mode) ? mode : mode === LENGTH ? START_LENGTH : START_FINISH,
    finish: getFinishFromTimeblock(timeblock, calendar.workHours, block.isAnytime),
  };
}

export const endsTooEarly = ({ planningMode, start, finish }: Schedule) =>
  planningMode === START_FINISH && !!start && !!finish && compareTimeslots(finish, start) <= 0;

const isLength = (length: number) => Number.isInteger(length) && length > 0;

/** What was typed as a length may be no number at all, and the calendar can count with nothing else. */
export const hasCountableLength = (edit: PlanEdit) =>
  edit.kind === 'length'
    ? isLength(edit.length)
    : edit.kind !== 'timeblock' || isLength(edit.timeblock.length);

/** Whether the time planned on a task's periods has to be looked at again. */
export const hasMoved = (before: Schedule, after: Schedule) =>
  before.length !== after.length ||
  (!!after.unit && after.unit !== (before.unit ?? timeUnitsKeys.days)) ||
  !before.start !== !after.start ||
  compareTimeslots(before.start, after.start) !== 0;
