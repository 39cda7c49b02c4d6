import { expect, it } from 'vitest';
import type { Timelog } from '@/data/model';
import { D, office } from '@/data/time/time.fixtures';
import { type DispatchedTime, dispatchTimelogs } from './dispatch';
import { aTask } from './rules.fixtures';

const on = (day: string, estimated: number | null, achieved: number | null = null): Timelog => ({
  id: day,
  memberId: 'ann',
  periodType: 'd',
  periodDate: `2024-03-${day}`,
  unit: 'd',
  estimated,
  achieved,
});
const overall: Timelog = { id: 'all', memberId: 'ann', unit: 'd', remaining: 10 };
const task = aTask('task', null, null);
const untilWednesday = { ...task, gantt: { ...task.gantt, maxFinish: D('03-06') } };

const MONDAY = '2024-03-04';
const SATURDAY = '2024-03-09';
const week = { periodDate: MONDAY, periodType: 'w' } as const;
const saturday = { periodDate: SATURDAY, periodType: 'd' } as const;

/** Each entry is a day with what is planned and, after a stroke, what is done on it. */
it.each<[string, DispatchedTime, string, Timelog[]?, typeof task?]>([
  ['over the worked days of a week', { ...week, estimated: 20 }, '04: 4, 05: 4, 06: 4, 07: 4, 08: 4'],
  ['more on the first days', { ...week, estimated: 7 }, '04: 2, 05: 2, 06: 1, 07: 1, 08: 1'],
  ['not on every day when it is little', { ...week, estimated: 2 }, '04: 1, 05: 1'],
  ['nothing as 0 on the first day', { ...week, estimated: 0 }, '04: 0'],
  [
    'over every day of a task at any time',
    { ...week, estimated: 7 },
    '04: 1, 05: 1, 06: 1, 07: 1, 08: 1, 09: 1, 10: 1',
    [],
    { ...task, isAnytime: true },
  ],
  ['up to the latest finish', { ...week, estimated: 8 }, '04: 4, 05: 4', [], untilWednesday],
  ['no plan on a day off', { ...saturday, estimated: 4 }, ''],
  ['what was done on a day off', { ...saturday, achieved: 4 }, '09: /4'],
  [
    'one amount beside the other',
    { ...week, achieved: 2 },
    '04: 4/1, 05: /1, 06: 3/0',
    [on('04', 4), on('06', 3)],
  ],
  [
    'what was done, off what is left',
    { ...week, achieved: 8 },
    '04: /2, 05: /2, 06: /2, 07: /1, 08: /1, 7 left',
    [on('05', null, 5), overall],
  ],
  [
    'nothing, which gives the time back',
    { ...week, estimated: null, achieved: null },
    '15 left, without 05',
    [on('05', 3, 5), overall],
  ],
])('spreads %s', (_, time, expected, timelogs = [], planned = task) => {
  const newTimelog = (periodDate: string) => ({ ...on(periodDate.slice(-2), null), periodDate });
  const { changed, emptied } = dispatchTimelogs({
    task: planned,
    timelogs,
    time,
    workHours: office,
    newTimelog,
  });
  const shown = changed
    .sort((a, b) => a.id.localeCompare(b.id))
    .map(({ id, estimated, achieved, remaining }) =>
      id === 'all'
        ? `${remaining} left`
        : `${id}: ${estimated ?? ''}${achieved == null ? '' : `/${achieved}`}`,
    );
  expect([...shown, ...emptied.map((id) => `without ${id}`)].join(', ')).toBe(expected);
});
