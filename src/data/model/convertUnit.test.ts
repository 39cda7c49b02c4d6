import { expect, it } from 'vitest';
import { WorkHours } from '../time';
import { convertUnit } from '.';

const week = (hoursADay: number[]) =>
  new WorkHours(
    hoursADay.map((hours, weekday) => ({ weekday, timeblocks: [{ offset: 32, length: hours * 4 }] })),
  );
const eightHours = week([8, 8, 8, 8, 8]);
const shortFriday = week([8, 8, 8, 8, 7]);
const idle = new WorkHours([{ weekday: 0, timeblocks: [] }]);
const FRIDAY = '2026-03-13';

it.each([
  ['a day as its hours', eightHours, { unit: 'd', estimated: 4 }, 'h', { unit: 'h', estimated: 32 }],
  ['a day as its minutes', eightHours, { unit: 'd', estimated: 4 }, 'min', { unit: 'min', estimated: 480 }],
  ['hours as minutes', eightHours, { unit: 'h', estimated: 6 }, 'min', { unit: 'min', estimated: 90 }],
  [
    'a short day as a whole one',
    shortFriday,
    { unit: 'h', periodDate: FRIDAY, estimated: 28 },
    'd',
    { unit: 'd', periodDate: FRIDAY, estimated: 4 },
  ],
  [
    'a week without rounding noise',
    shortFriday,
    { unit: 'h', estimated: 156 },
    'd',
    { unit: 'd', estimated: 20 },
  ],
  [
    'a begun quarter as a whole one',
    eightHours,
    { unit: 'h', estimated: 9 },
    'd',
    { unit: 'd', estimated: 2 },
  ],
  [
    'nothing and none apart, the total from what is done and left',
    eightHours,
    { unit: 'd', estimated: null, achieved: 8, remaining: 0, total: 8 },
    'h',
    { unit: 'h', estimated: null, achieved: 64, remaining: 0, total: 64 },
  ],
] as const)('converts %s', (_, workHours, timelog, toUnit, converted) => {
  expect(convertUnit({ timelog, workHours, toUnit })).toStrictEqual(converted);
});

it('hands back the same timelog when there is nothing to convert or to count with', () => {
  const timelog = { unit: 'd', estimated: 4 } as const;
  expect(convertUnit({ timelog, workHours: eightHours, toUnit: 'd' })).toBe(timelog);
  expect(convertUnit({ timelog, workHours: idle, toUnit: 'h' })).toBe(timelog);
});
