import type * as Server from '@/data/model/server';
import { startAfter } from '@/data/rules/lags';
import { NO_SCHEDULE } from '@/data/rules/planEdits';
import { PLANNING_MODES, type Timeslot, timeUnitsKeys } from '@/data/time';
import { shiftDay } from '../../calendarDays';
import { derived, type Planned, workHoursOf } from '../../changes/plans';
import { aLink } from '../../make';
import { newId, type Project, type State, type Task } from '../../state';
import { daysOf } from '../days';
import type { Dice } from '../dice';

const { days, hours } = timeUnitsKeys;
const { START, FINISH, LENGTH, START_FINISH, START_LENGTH } = PLANNING_MODES;

/** How far along the open tasks of a project are, in shares of their number. The others are not planned. */
const shares = {
  late: 0.13,
  today: 0.06,
  soon: 0.12,
  later: 0.08,
  next: 0.14,
  due: 0.07,
  start: 0.02,
  length: 0.01,
};
export type Stage = keyof typeof shares | 'none';

export const stagesFor = (dice: Dice, count: number): Stage[] => {
  const planned = Object.entries(shares).flatMap(([stage, share]) =>
    Array<Stage>(Math.round(count * share)).fill(stage as Stage),
  );
  return dice.shuffled([...planned, ...Array<Stage>(Math.max(count - planned.length, 0)).fill('none')]);
};

const LONGEST_CHAIN = 8;
const SOME_HOURS = [4, 6, 8, 12, 16, 28];
const SOME_OFFSETS = [34, 38, 42, 54, 58];

export interface Pace {
  lastDay?: number; // from today
  inHours?: number; // share of the plans that have a time of day
}

/** Gives tasks of a project their time, some of them right behind one another. */
export const planner = (
  state: State,
  dice: Dice,
  project: Project,
  { lastDay = 120, inHours = 0.3 }: Pace,
) => {
  const workHours = workHoursOf(project);
  const { inDays, ago } = daysOf(state);
  const lastModified = ago(30);

  const schedule = (slot: Timeslot, length: number, isAnytime = !project.isPro): Planned => {
    const start = { ...workHours.getCurrentOrNextWorkedTimeslot(slot, isAnytime), lastModified };
    const { unit } = slot;
    const plan = derived(state, workHours, {
      ...NO_SCHEDULE,
      planningMode: START_LENGTH,
      isAnytime,
      length,
      unit,
      start,
    });
    // A personal project has no field for the length: a fixed one could never be changed.
    return project.isPro ? plan : { ...plan, planningMode: START_FINISH };
  };
  /** `isFixed` keeps the day even if nobody works on it. */
  const on = (date: Server.Day, isFixed = false) => {
    const unit = dice.isLucky(inHours) ? hours : days;
    const slot = { date, offset: unit === days ? 0 : dice.pick(SOME_OFFSETS), unit };
    const isAnytime = !project.isPro || (isFixed && !workHours.isWorking(slot));
    return schedule(slot, unit === days ? dice.between(1, 5) : dice.pick(SOME_HOURS), isAnytime);
  };
  const dueOn = (day: number): Timeslot => ({ date: inDays(day), offset: 0, unit: days });

  const chain: Task[] = [];
  /** Each task of a chain waits for the one before; the last one of a full chain has a date that must hold. */
  const planNext = (task: Task) => {
    const before = chain.at(-1);
    if (!before || chain.length === LONGEST_CHAIN) {
      chain.length = 0;
      Object.assign(task, schedule(dueOn(dice.between(1, Math.ceil(lastDay / 2))), dice.between(1, 4)));
    } else {
      const frozenLength = project.isPro && dice.isLucky(0.3) ? dice.between(0, 5) : null;
      const isAnytime = !project.isPro;
      const lag = { frozenLength, frozenUnit: days };
      const start = startAfter(lag, before.finish!, { unit: days, isAnytime }, workHours);
      Object.assign(task, schedule(start, dice.between(1, 4)));
      project.links.push(aLink(newId(state, 'link'), before, task, frozenLength));
    }
    chain.push(task);
    task.isAnchor = chain.length === LONGEST_CHAIN;
  };

  return {
    planDone: (task: Task) => {
      const finished = (task.completedAt ?? ago(1)).slice(0, 10);
      if (dice.isLucky(0.4)) Object.assign(task, on(shiftDay(finished, -dice.between(1, 6))));
    },
    plan: (task: Task, stage: Stage) => {
      switch (stage) {
        case 'late':
          return Object.assign(task, on(inDays(-dice.between(14, 45))));
        case 'today':
          return Object.assign(task, on(inDays(0), true));
        case 'soon':
          return Object.assign(task, on(inDays(dice.between(1, Math.min(14, lastDay)))));
        case 'later':
          return Object.assign(task, on(inDays(dice.between(Math.min(15, lastDay), lastDay))));
        case 'next':
          return planNext(task);
        case 'due': {
          const finish = { ...dueOn(dice.between(2, lastDay)), lastModified };
          return Object.assign(task, { planningMode: FINISH, unit: days, finish });
        }
        case 'start': {
          const start = { ...dueOn(dice.between(2, lastDay)), lastModified };
          return Object.assign(task, { planningMode: START, unit: days, start });
        }
        case 'length':
          if (!project.isPro) return task;
          return Object.assign(task, { planningMode: LENGTH, unit: days, length: dice.between(1, 10) });
        default:
          return task;
      }
    },
  };
};
