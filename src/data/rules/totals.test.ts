import { describe, expect, it, test } from 'vitest';
import type { Timelog } from '@/data/model';
import { D, office } from '@/data/time/time.fixtures';
import { getLargestEstimate } from './largestEstimate';
import { getCompletionFromTotals, getTaskTotals } from './totals';

const timelog = (memberId: string, amounts: Partial<Timelog>): Timelog => ({
  id: `${memberId} ${amounts.periodDate}`,
  memberId,
  unit: 'd',
  ...amounts,
});
const on = (periodDate: string, memberId: string, amounts: Partial<Timelog>) =>
  timelog(memberId, { periodType: 'd', periodDate, ...amounts });

const unplanned = { gantt: { start: null, finish: null, predecessors: [], successors: [], links: [] } };
const planned = {
  planningMode: 'sf',
  unit: 'd',
  length: 2,
  gantt: { ...unplanned.gantt, start: D('03-04'), finish: D('03-06') },
} as const;

describe('the totals of a task', () => {
  it('add up what its members have to do and have done', () => {
    const totals = getTaskTotals(unplanned, [
      timelog('ann', { estimated: 8 }),
      on('2024-03-04', 'ann', { achieved: 2 }),
      timelog('tom', { estimated: 12 }),
    ]);
    expect(totals.timelog).toMatchObject({
      estimated: 20,
      achieved: 2,
      remaining: 18,
      total: 20,
      maxTotal: 12,
    });
    expect(totals.timelog.isComputedCompletion).toBe(true);
  });

  it('are missing without timelogs', () => {
    const { timelog, timelogInHours, timeOffset } = getTaskTotals(unplanned, []);
    expect(timelog).toEqual(timelogInHours);
    expect(new Set(Object.values(timelog))).toEqual(new Set([null, false]));
    expect(timeOffset).toBe(0);
  });

  it('do not say how far the task is when nobody said how long it takes', () => {
    const { timelog } = getTaskTotals(unplanned, [on('2024-03-04', 'ann', { estimated: 4, achieved: 4 })]);
    expect(timelog.isComputedCompletion).toBe(false);
  });
});

test.each<[string, Parameters<typeof getTaskTotals>[0], Timelog[], number]>([
  ['what is left', { ...unplanned, length: 2 }, [timelog('ann', { remaining: 12 })], 1],
  ['a begun day', { ...unplanned, length: 2 }, [timelog('ann', { remaining: 9 })], 1],
  ['hours', { ...unplanned, length: 8, unit: 'h' }, [timelog('ann', { unit: 'h', remaining: 11 })], 3],
  [
    'the busiest member alone',
    { ...unplanned, length: 2 },
    [timelog('ann', { remaining: 12 }), timelog('tom', { remaining: 16 })],
    2,
  ],
  [
    'time achieved within the schedule, each day once',
    planned,
    [
      timelog('ann', { remaining: 8 }),
      on('2024-03-01', 'ann', { achieved: 4 }),
      on('2024-03-05', 'ann', { achieved: 6 }),
    ],
    1,
  ],
  [
    'time achieved on its first day, but not on the day after its last',
    planned,
    [
      timelog('ann', { remaining: 8 }),
      on('2024-03-04', 'ann', { achieved: 4 }),
      on('2024-03-06', 'ann', { achieved: 4 }),
    ],
    1,
  ],
  ['nothing when there is time to spare', planned, [timelog('ann', { remaining: 4 })], 0],
])('a task is overrun by %s', (_, task, timelogs, offset) => {
  expect(getTaskTotals(task, timelogs, office).timeOffset).toBe(offset);
});

test.each([
  [{ achieved: 3, remaining: 5, total: 8 }, 37],
  [{ achieved: 29, remaining: 21, total: 50 }, 58],
  [{ achieved: 999, remaining: 1, total: 1000 }, 99],
  [{ achieved: 2, remaining: 1, total: 2 }, 99],
  [{ achieved: null, remaining: 0, total: 0 }, 100],
  [{ achieved: null, remaining: null, total: null }, 0],
])('a task with %o is %s%% complete', (amounts, completion) => {
  const totals = { plan: null, toPlan: null, estimated: null, maxTotal: null, isComputedCompletion: true };
  expect(getCompletionFromTotals({ ...totals, ...amounts })).toBe(completion);
});

test('the largest estimate is the longest, not the one with the highest number', () => {
  const estimates = [timelog('ann', { estimated: 6 }), timelog('tom', { unit: 'h', estimated: 10 })];
  expect(getLargestEstimate(estimates)).toEqual({ unit: 'd', length: 2 });
  expect(getLargestEstimate([on('2024-03-04', 'ann', { estimated: 6 })])).toBeNull();
});
