import { describe, expect, it, test } from 'vitest';
import type { Timelog } from '@/data/model';
import { office } from '@/data/time/time.fixtures';
import { computeTimelog, getComputedTaskMemberTimelogs } from './timelogs';

const on = (periodDate: string, amounts: Partial<Timelog>): Partial<Timelog> => ({
  periodType: 'd',
  periodDate,
  unit: 'd',
  ...amounts,
});
const overall = (amounts: Partial<Timelog>): Partial<Timelog> => ({ unit: 'd', ...amounts });

test.each([
  [{ estimated: 8, achieved: 3 }, 8],
  [{ estimated: 2, achieved: 3 }, 3],
  [{ achieved: 3, remaining: 0 }, 3],
  [{ estimated: 9, remaining: 4 }, 4],
  [{ achieved: 0 }, 0],
  [{ estimated: null }, null],
])('the total of %o is %s', (timelog, total) => {
  expect(computeTimelog(timelog).total).toBe(total);
});

describe('what a member has to do and has done on a task', () => {
  it.each<[string, Partial<Timelog>[], object]>([
    [
      'is left of the estimate',
      [overall({ estimated: 8 }), on('2024-03-04', { achieved: 3 }), on('2024-03-05', { achieved: 2 })],
      { computedEstimated: 8, computedAchieved: 5, computedRemaining: 3, computedTotal: 8 },
    ],
    [
      'is never less than nothing',
      [overall({ estimated: 4 }), on('2024-03-04', { achieved: 6 })],
      { computedAchieved: 6, computedRemaining: 0, computedTotal: 6 },
    ],
    [
      'counts its own achieved time only without periods',
      [overall({ remaining: 0, achieved: 5 })],
      { computedAchieved: 5, computedRemaining: 0, computedTotal: 5 },
    ],
    [
      'is still to be planned, but for periods that are done',
      [
        overall({ remaining: 10 }),
        on('2024-03-04', { estimated: 4 }),
        on('2024-03-05', { estimated: 3, achieved: 2 }),
        on('2024-03-06', { estimated: 5, achieved: 0 }),
      ],
      { computedToPlan: 6, computedPlan: 12 },
    ],
    [
      'is summed up without an estimate of the whole',
      [on('2024-03-04', { estimated: 4 })],
      {
        computedPlan: 4,
        computedAchieved: null,
        computedRemaining: null,
        computedToPlan: null,
        computedTotal: 0,
      },
    ],
    ['is nothing without timelogs', [], { computedPlan: null, computedTotal: 0 }],
  ])('%s', (_, timelogs, expected) => {
    const computed = getComputedTaskMemberTimelogs(timelogs);
    expect(computed.at(-1)).toMatchObject(expected);
    expect(computed.at(-1)?.periodType).toBeFalsy();
  });

  it('comes with the latest period first, in the unit asked for', () => {
    const timelogs = [
      overall({ estimated: 8 }),
      on('2024-03-04', { achieved: 4 }),
      on('2024-03-08', { achieved: 4 }),
    ];
    const computed = getComputedTaskMemberTimelogs(timelogs, { toUnit: 'h', workHours: office });
    // Friday is half a day long; the whole task counts days of the average.
    expect(computed.map(({ periodDate, achieved }) => [periodDate, achieved])).toEqual([
      ['2024-03-08', 16],
      ['2024-03-04', 32],
      [undefined, undefined],
    ]);
    expect(computed[2]).toMatchObject({ unit: 'h', computedEstimated: 58, computedAchieved: 58 });
  });

  it.each([
    ['w', '2024-03-10', '2024-03-11', ['2024-03-11', '2024-03-04']],
    ['m', '2024-02-29', '2024-03-01', ['2024-03-01', '2024-02-01']],
    ['3m', '2024-03-31', '2024-04-01', ['2024-04-01', '2024-01-01']],
    ['6m', '2024-06-30', '2024-07-01', ['2024-07-01', '2024-01-01']],
    ['y', '2023-12-31', '2024-01-01', ['2024-01-01', '2023-01-01']],
    ['m', '2024-03-04', '2024-03-05', ['2024-03-01']],
  ] as const)('falls into periods of type %s', (groupBy, first, second, dates) => {
    const timelogs = [on(first, { achieved: 1 }), on(second, { achieved: 2 })];
    const grouped = getComputedTaskMemberTimelogs(timelogs, { groupBy, withGlobalTimelog: false });
    expect(grouped.map(({ periodDate }) => periodDate)).toEqual(dates);
    expect(grouped.reduce((sum, { computedAchieved }) => sum + (computedAchieved ?? 0), 0)).toBe(3);
  });
});
