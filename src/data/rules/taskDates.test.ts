import { expect, it } from 'vitest';
import { createTimeslot } from '@/data/time';
import { getDates, getEndDate, getStartDate } from './taskDates';

const march = (day: number, offset: number) => createTimeslot(`2024-03-0${day}`, offset, 'h');

it.each([
  ['ends the day before a finish at midnight', march(3, 95), march(5, 0), ['2024-03-03', '2024-03-04']],
  ['ends on the day of any other finish', march(4, 36), march(5, 40), ['2024-03-04', '2024-03-05']],
  ['lies within one day', march(4, 36), march(4, 40), ['2024-03-04']],
  ['has no days without a start', null, march(4, 40), []],
  ['has no days without a finish', march(4, 40), null, []],
])('a task %s', (_, start, finish, days) => {
  const task = { gantt: { start, finish } };
  expect(getDates(getStartDate(task), getEndDate(task))).toEqual(days);
});
