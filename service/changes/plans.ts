import type * as Server from '@/data/model/server';
import { applyPlanningMode } from '@/data/rules/plan';
import { isPlanned, PLANNING_MODES, timeUnitsKeys, WorkHours } from '@/data/time';
import { wrong } from '../http/refusals';
import { texts } from '../http/texts';
import { instant, type Project, type State, type Task } from '../state';

const { START, FINISH, LENGTH, START_FINISH, START_LENGTH } = PLANNING_MODES;

export type Planned = Pick<Task, 'planningMode' | 'isAnytime' | 'length' | 'unit' | 'start' | 'finish'>;

export type Ends = Pick<Task, 'planningMode'> & Record<'start' | 'finish', Server.Timeslot | null>;

export const workHoursOf = (project: Project) => new WorkHours(project.calendar.days, project.offDays);

/** Today where the project is worked on. */
export const todayIn = (state: State, project: Project): Server.Day =>
  new Intl.DateTimeFormat('sv-SE', { timeZone: project.timezone, dateStyle: 'short' }).format(state.now());

/** A plan that does not fit into worked time counts every hour; so does every plan of a personal project. */
export const needsAnytime = (
  project: Project,
  workHours: WorkHours,
  { planningMode, start, finish }: Ends,
): boolean | null => {
  if (planningMode?.length !== 2) return null;
  if (!project.isPro) return true;
  const isOff = (part: string, worked: boolean) => planningMode.includes(part) && !worked;
  return isOff(START, workHours.isWorking(start)) || isOff(FINISH, workHours.isWorkingEnd(finish));
};

/** Works out what the planning mode leaves open. */
export const derived = (state: State, workHours: WorkHours, plan: Planned): Planned => {
  const { gantt, length } = applyPlanningMode(
    { id: '', ...plan, gantt: { start: plan.start, finish: plan.finish } },
    workHours,
  );
  return {
    ...plan,
    length: length ?? null,
    start: stamped(state, gantt.start, plan.start),
    finish: stamped(state, gantt.finish, plan.finish),
  };
};

const isSame = (one: Server.Timeslot, other: Server.Timeslot) =>
  one.date === other.date && one.offset === other.offset && one.unit === other.unit;

/** A timeslot tells when it was changed last. */
export const stamped = (
  state: State,
  timeslot: Server.Timeslot | null | undefined,
  old: Server.TaskTimeslot | null,
): Server.TaskTimeslot | null => {
  if (!timeslot) return null;
  const { date, offset, unit } = timeslot;
  return old && isSame(old, timeslot) ? old : { date, offset, unit, lastModified: instant(state) };
};

export const NO_PLAN: Planned = {
  planningMode: null,
  isAnytime: null,
  length: null,
  unit: null,
  start: null,
  finish: null,
};

/** A plan from its two ends, or from one alone. */
export const planBetween = (
  state: State,
  project: Project,
  start: Server.Timeslot | null,
  finish: Server.Timeslot | null,
): Planned => {
  const workHours = workHoursOf(project);
  const planningMode = start && finish ? START_FINISH : start ? START : FINISH;
  const at = instant(state);
  const plan: Planned = {
    ...NO_PLAN,
    planningMode,
    unit: (start ?? finish)!.unit,
    start: start && { ...start, lastModified: at },
    finish: finish && { ...finish, lastModified: at },
  };
  const planned = derived(state, workHours, { ...plan, isAnytime: needsAnytime(project, workHours, plan) });
  if (start && finish && !((planned.length ?? 0) > 0)) throw wrong(texts.finishBeforeStart, 'finish');
  return planned;
};

/** What a project plans for each new task: one day or one hour, and today if it says so. */
export const defaultPlan = (state: State, project: Project): Planned => {
  const { defaultUnit, defaultPlanToday } = project;
  if (defaultUnit === null && !defaultPlanToday) return NO_PLAN;
  const unit = defaultUnit ?? timeUnitsKeys.days;
  const length = unit === timeUnitsKeys.days ? 1 : 4;
  if (!defaultPlanToday) return { ...NO_PLAN, planningMode: LENGTH, unit, length };
  const workHours = workHoursOf(project);
  const date = todayIn(state, project);
  const offset = unit === timeUnitsKeys.days ? 0 : workHours.getOpenAt(date, !project.isPro);
  const plan: Planned = {
    ...NO_PLAN,
    planningMode: START_LENGTH,
    unit,
    length,
    start: { date, offset, unit, lastModified: instant(state) },
  };
  return derived(state, workHours, { ...plan, isAnytime: needsAnytime(project, workHours, plan) });
};

/** Every plan keeps its dates and counts all the time between them; lags in worked time mean nothing then. */
export const planAnytime = (state: State, project: Project) => {
  const workHours = workHoursOf(project);
  for (const id of project.gantt) {
    const task = state.tasks.get(id)!;
    if (!isPlanned(task.planningMode)) continue;
    task.isAnytime = true;
    task.length = workHours.getDeltaBetweenTimeslots(task.start, task.finish, true);
  }
  project.links = project.links.map((link) => ({ ...link, frozenLength: null, frozenUnit: null }));
};
