import type * as Server from '@/data/model/server';
import { getCompletionFromTotals, getTaskTotals } from '@/data/rules/totals';
import { timeUnitsKeys, WorkHours } from '@/data/time';
import { weekdayOf } from '../../calendarDays';
import { scheduled } from '../../changes/schedule';
import { addTimelog } from '../../make';
import type { State, Task, Timelog } from '../../state';
import { daysOf } from '../days';
import type { Dice } from '../dice';
import type { Users } from '../users';
import type { World } from './projects';

const FIRST_DAY = -60;
const LAST_DAY = 45;
const A_QUARTER_OF_A_DAY = 8; // in quarter hours: less would be rounded away between the units

/** How people note their time: with times of day, in parts of days, or once a week or month. */
const habits = {
  emma: 'hours',
  tom: 'hours',
  priya: 'hours',
  hannah: 'hours',
  yusuf: 'hours',
  luc: 'days',
  elodie: 'days',
  oliver: 'days',
  grace: 'weeks',
  marcus: 'months',
} as const satisfies Partial<Record<keyof Users, string>>;
type Habit = (typeof habits)[keyof typeof habits];

type Period = Pick<Timelog, 'periodType' | 'periodDate'>;
/** What somebody plans for one task; the hours of the day belong to a day alone. */
type Portion = Pick<Timelog, 'unit' | 'startOffset' | 'finishOffset'> & { amount: number };

/** Ways to fill a day. Offsets are quarter hours since midnight, amounts quarters of a day. */
const hours: [start: number, finish: number][][] = [
  [
    [34, 50],
    [54, 70],
  ],
  [
    [34, 42],
    [42, 50],
    [54, 68],
  ],
  [
    [36, 50],
    [54, 78],
  ],
  [
    [34, 46],
    [54, 70],
  ],
];
const parts = [[4], [2, 2], [3, 1], [2, 1, 1], [3]];

const portionsFor = (dice: Dice, habit: Habit): Portion[] => {
  const inDays = (amount: number) => ({
    amount,
    unit: timeUnitsKeys.days,
    startOffset: null,
    finishOffset: null,
  });
  switch (habit) {
    case 'hours':
      return dice.pick(hours).map(([startOffset, finishOffset]) => ({
        amount: finishOffset - startOffset,
        unit: timeUnitsKeys.hours,
        startOffset,
        finishOffset,
      }));
    case 'days':
      return dice.pick(parts).map(inDays);
    case 'weeks':
      return [8, 10].map(inDays);
    case 'months':
      return [36, 24, 12].map(inDays);
  }
};

/** The period that begins on a day, if this person notes one then. */
const periodOn = (habit: Habit, day: Server.Day): Period | null => {
  if (habit === 'weeks') return weekdayOf(day) === 0 ? { periodType: 'w', periodDate: day } : null;
  if (habit === 'months') return day.endsWith('-01') ? { periodType: 'm', periodDate: day } : null;
  return { periodType: 'd', periodDate: day };
};

/** Planned tasks are worked on while they last, the others until they are done. */
const isWorkedOn = (task: Task, day: Server.Day, today: Server.Day) => {
  if (task.completedAt && task.completedAt.slice(0, 10) < day) return false;
  if (task.start && task.finish) return task.start.date <= day && day < task.finish.date;
  return task.planningMode === null && (task.completion > 0 || day >= today);
};

const tasksOf = (state: State, member: Server.Id) =>
  [...state.tasks.values()].filter(
    (task) =>
      state.projects.get(task.project)!.archivedAt === null && task.members.some(({ id }) => id === member),
  );

const noteTime = ({ state, dice, users }: World, name: keyof typeof habits) => {
  const { today, inDays } = daysOf(state);
  const { member, account } = users[name];
  const { calendar, offDays } = state.members.get(member)!;
  const workHours = new WorkHours(calendar.days, state.accounts.get(account)!.offDays);
  const isAway = (day: Server.Day) =>
    offDays.some(({ start, finish }) => start.unit === 'd' && start.date <= day && day < finish.date);
  const tasks = tasksOf(state, member);
  for (let distance = FIRST_DAY; distance <= LAST_DAY; distance++) {
    const day = inDays(distance);
    const period = periodOn(habits[name], day);
    const isToday = name === 'emma' && day === today; // there is always something to do
    const isWorked = period?.periodType !== 'd' || (workHours.isWorkingDay(day) && !isAway(day));
    if (!period || !(isWorked || isToday)) continue;
    const portions = portionsFor(dice, habits[name]);
    const chosen = dice.some(
      tasks.filter((task) => isWorkedOn(task, day, today)),
      portions.length,
    );
    for (const [index, task] of chosen.entries()) {
      const { amount, ...portion } = portions[index]!;
      const isOver = day < today;
      addTimelog(state, task, {
        memberId: member,
        ...period,
        ...portion,
        estimated: amount,
        ...(isOver && {
          achieved: amount,
          achievedStartOffset: portion.startOffset,
          achievedFinishOffset: portion.finishOffset,
        }),
      });
    }
  }
};

const sumOf = (timelogs: Timelog[], amount: 'estimated' | 'achieved') => {
  const amounts = timelogs.flatMap((timelog) => timelog[amount] ?? []);
  return amounts.length > 0 ? amounts.reduce((sum, one) => sum + one, 0) : null;
};

export const totalsOf = (task: Task) =>
  getTaskTotals({ ...scheduled(task.id, task), timeUnit: task.timeUnit }, task.timelogs).timelog;

/** Sums each member's time up over the whole task; with an estimate, completion follows from what is left. */
const sumUp = ({ state, dice }: World, task: Task) => {
  const isEstimated = dice.isLucky(0.15);
  for (const assigned of task.members) {
    const dated = task.timelogs.filter(({ memberId }) => memberId === assigned.id);
    if (dated.length === 0) continue;
    const [{ unit }] = dated as [Timelog];
    const achieved = sumOf(dated, 'achieved');
    const left = task.completion === 100 ? 0 : dice.between(1, 4) * A_QUARTER_OF_A_DAY;
    assigned.unit = unit;
    addTimelog(state, task, {
      memberId: assigned.id,
      unit,
      achieved,
      ...(isEstimated && { estimated: (achieved ?? 0) + left, remaining: left }),
    });
  }
  if (isEstimated && task.timelogs.length > 0) task.completion = getCompletionFromTotals(totalsOf(task));
};

/** What the studio plans and has done, day by day. */
export const addTimelogs = (world: World) => {
  const { state, dice } = world;
  const { ago } = daysOf(state);
  for (const name of Object.keys(habits) as (keyof typeof habits)[]) noteTime(world, name);
  for (const task of state.tasks.values()) {
    if (dice.isLucky(0.16)) Object.assign(task, { timeUnit: 'h', globalEstimation: dice.between(2, 20) * 4 });
    sumUp(world, task);
    if (task.timelogs.length > 0) task.lastModifiedTimelog = ago(dice.between(1, 10));
  }
};
