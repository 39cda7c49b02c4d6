import type * as Server from '@/data/model/server';
import { applyPlanningMode } from '@/data/rules/plan';
import { isPlanned, PLANNING_MODES, timeUnitsKeys, WorkHours } from '@/data/time';
import { wrong } from '../http/refusals';
import { texts } from '../http/texts';
import { instant, type Project, type State, type Task } from '../state';

const { START, FINISH, LENGTH, START_FINISH, START_LENGTH } = PLANNING_MODES;

export type Planned = Pick<Task, 'planningMode' | 'isAnytime' | 'length' | 'unit' | 'start' | 'finish'>;

export const workHoursOf = (project: Project) => new WorkHours(project.calendar.days, project.offDays);

/** Today where the project is worked on. */
export const todayIn = (state: State, project: Project): Server.Day =>
  new Intl.DateTimeFormat('sv-SE', { timeZone: project.timezone, dateStyle: 'short' }).format(state.now());

/** A plan that does not fit into worked time counts every hour; so does every plan of a personal project. */
export const needsAnytime = (
  project: Project,
  workHours: WorkHours,
  { planningMode, start, finish }: Pick<Planned, 'planningMode' | 'start' | 'finish'>,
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
  const stamped = (timeslot: Server.Timeslot | null | undefined) =>
    timeslot ? { lastModified: instant(state), ...timeslot } : null;
  return { ...plan, length: length ?? null, start: stamped(gantt.start), finish: stamped(gantt.finish) };
};

const NOTHING: Planned = {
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
    ...NOTHING,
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
  if (defaultUnit === null && !defaultPlanToday) return NOTHING;
  const unit = defaultUnit ?? timeUnitsKeys.days;
  const length = unit === timeUnitsKeys.days ? 1 : 4;
  if (!defaultPlanToday) return { ...NOTHING, planningMode: LENGTH, unit, length };
  const workHours = workHoursOf(project);
  const date = todayIn(state, project);
  const offset = unit === timeUnitsKeys.days ? 0 : workHours.getOpenAt(date, !project.isPro);
  const plan: Planned = {
    ...NOTHING,
    planningMode: START_LENGTH,
    unit,
    length,
    start: { date, offset, unit, lastModified: instant(state) },
  };
  return derived(state, workHours, { ...plan, isAnytime: needsAnytime(project, workHours, plan) });
};

/** Changes the plan of a task, and with it the plans that links tie to it. */
export const replan = (
  state: State,
  project: Project,
  task: Task,
  plan: Planned & Pick<Task, 'isAnchor'>,
) => {
  const workHours = workHoursOf(project);
  Object.assign(task, { isAnchor: plan.isAnchor }, derived(state, workHours, pickPlan(plan)));
};

const pickPlan = ({ planningMode, isAnytime, length, unit, start, finish }: Planned): Planned => ({
  planningMode,
  isAnytime,
  length,
  unit,
  start,
  finish,
});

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
