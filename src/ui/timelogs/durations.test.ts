import { expect, it } from 'vitest';
import { circlePoints, fillOf } from './circleFill';
import { getDayDuration, getDuration, getMonthDuration, getWeekDuration } from './durations';

it.each([
  [{ unit: 'd', dayLength: 30, estimated: 2, achieved: 4 }, 'PLANNED', 15],
  [{ unit: 'h', dayLength: 30, estimated: 2, achieved: 4 }, 'ACHIEVED', 4],
  [{ unit: 'h', estimated: 6 }, 'AGGREGATED', 6],
  [{ unit: 'h', estimated: 6, timeDuration: 3 }, 'NONE', 3],
  [{ isOff: true, timeDuration: 16 }, 'ACHIEVED', 16],
] as const)('measures %j as %s in quarter hours', (entry, field, slots) => {
  expect(getDuration(entry, field)).toBe(slots);
});

it('sums up a day, a week from Monday and a month', () => {
  const inMarch = (day: number, estimated: number) => ({ date: new Date(2024, 2, day), estimated });
  const entries = [inMarch(0, 1), inMarch(3, 2), inMarch(3, 4), inMarch(4, 8)];
  const sums = [getDayDuration, getWeekDuration, getMonthDuration];
  expect(sums.map((sum) => sum(entries, new Date(2024, 2, 3, 15), 'PLANNED'))).toEqual([6, 7, 14]);
});

it.each([
  [0.5, 32, { share: 0, ground: 'empty', percent: 2 }],
  [16, 32, { share: 0.5, tone: 'completed', ground: 'empty', percent: 50 }],
  [32, 32, { share: 1, tone: 'completed', percent: 100 }],
  [40, 32, { share: 0.25, tone: 'late', ground: 'completed', percent: 125 }],
  [100, 32, { share: 1, tone: 'late', percent: 313 }],
  [16, 0, { share: 0.5, tone: 'late', ground: 'empty', percent: 50 }],
  [40, 0, { share: 1, tone: 'late', percent: 125 }],
])('fills the circle for %d quarter hours of %d', (duration, available, fill) => {
  expect(fillOf(duration, available, available)).toMatchObject(fill);
});

it('goes round clockwise from the top', () => {
  expect([0, 0.25].map((share) => circlePoints(35, 35, 25, Math.PI / 2, share))).toEqual([
    { x: 35, y: 10 },
    { x: 60, y: 35 },
  ]);
});
