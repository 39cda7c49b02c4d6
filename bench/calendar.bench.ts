import { SHIFT_TIMESLOT_MODE, type Timeslot, WorkHours } from '../src/data/time';
import { compare, repeat } from './compare';

const CALLS = 20_000;
const SLOTS_IN_WEEK = 5 * 32;
const WEEKS_IN_TEN_YEARS = 522;

const start: Timeslot = { date: '2024-03-04', offset: 32, unit: 'h' };

/** Every other day for twenty years. */
const manyOffDays = Array.from({ length: 3652 }, (_, index) =>
  new Date(Date.UTC(2020, 0, 1 + 2 * index)).toISOString().slice(0, 10),
);

/** Counting ten years of worked time beside counting a week of it. */
export function calendarBench() {
  const calendars = { 'a plain calendar': new WorkHours(), 'many off days': new WorkHours([], manyOffDays) };
  return Object.entries(calendars).flatMap(([kind, calendar]) => {
    const next = (weeks: number) =>
      repeat(CALLS, () =>
        calendar.getNthNextTimeslot(start, weeks * SLOTS_IN_WEEK, SHIFT_TIMESLOT_MODE.S_TO_F, false),
      );
    const distance = (date: string) =>
      repeat(CALLS, () => calendar.getDeltaBetweenTimeslots(start, { ...start, date }, false));
    return [
      compare(`worked slot ten years away, ${kind}`, 5, next(WEEKS_IN_TEN_YEARS), next(1)),
      compare(`worked slots of ten years, ${kind}`, 5, distance('2034-03-06'), distance('2024-03-11')),
    ];
  });
}
