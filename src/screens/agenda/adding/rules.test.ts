import { expect, it } from 'vitest';
import { type Timeslot, WorkHours } from '@/data/time';
import { canBePlanned } from './dayTime';
import { type Period, toTimeslots, withEndDay, withEndHour, withStartDay, withStartHour } from './period';

const march = (day: number) => `2024-03-0${day}`;
const period = (start: number, end: number, ...hours: number[]): Period => ({
  days: { start: march(start), end: march(end) },
  ...(hours.length > 0 && { hours: { start: hours[0]!, end: hours[1]! } }),
});

it.each([
  ['a first day', withEndDay({}, march(4)), period(4, 4)],
  ['a start within', withStartDay(period(4, 6), march(5)), period(5, 6)],
  ['a start behind the end', withStartDay(period(4, 5, 36, 40), march(7)), period(7, 7, 36, 40)],
  ['an end before the start', withEndDay(period(4, 5), march(2)), period(2, 2)],
  ['a start on the end of a night', withStartDay(period(4, 5, 40, 36), march(5)), period(5, 6, 40, 36)],
  ['an end on the start of a night', withEndDay(period(4, 5, 40, 40), march(4)), period(3, 4, 40, 40)],
  ['midnight as the first hour', withStartHour(period(4, 4), 0), period(4, 4, 0, 4)],
  ['a late first hour', withStartHour(period(4, 4), 93), period(4, 4, 93, 96)],
  ['an early end hour', withEndHour(period(4, 4), 2), period(4, 4, 0, 2)],
  ['a start hour behind the end', withStartHour(period(4, 4, 40, 48), 50), period(4, 4, 50, 54)],
  ['the same over two days', withStartHour(period(4, 5, 40, 48), 50), period(4, 5, 50, 48)],
  ['an end hour on the start', withEndHour(period(4, 4, 40, 48), 40), period(4, 4, 36, 40)],
  ['an end hour after midnight', withEndHour(period(4, 4, 0, 4), 20), period(4, 4, 0, 20)],
])('a period takes %s', (_, changed, expected) => expect(changed).toEqual(expected));

it.each([
  [period(4, 6), '2024-03-04 0 d, 2024-03-07 0 d'],
  [period(4, 4, 0, 68), '2024-03-04 0 h, 2024-03-04 68 h'],
  [period(4, 4, 93, 96), '2024-03-04 93 h, 2024-03-05 0 h'],
  [period(4, 4, 0, 0), ''],
])('sends %j as "%s"', (given, sent) => {
  const ends = Object.values(toTimeslots(given) ?? {}) as Timeslot[];
  expect(ends.map(({ date, offset, unit }) => `${date} ${offset} ${unit}`).join(', ')).toBe(sent);
});

const at = (day: number, offset: number): Timeslot => ({ date: march(day), offset, unit: 'h' });

it.each([
  [5, {}, true],
  [6, {}, false],
  [9, {}, false],
  [5, { minStart: at(5, 0) }, true],
  [5, { minStart: at(5, 40) }, false],
  [4, { minStart: at(5, 0) }, false],
  [5, { maxFinish: at(5, 40) }, true],
  [5, { maxFinish: at(5, 0) }, false],
])('time on %i March within %j can be planned: %s', (day, bounds, isAllowed) => {
  const week = [0, 1, 2, 3, 4].map((weekday) => ({ weekday, timeblocks: [{ offset: 32, length: 32 }] }));
  expect(canBePlanned(march(day), bounds, new WorkHours(week, [march(6)]))).toBe(isAllowed);
});
