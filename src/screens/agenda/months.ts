import type { Day } from '@/data/model/server';
import type { Days } from '@/data/store/accounts/memberTimelogs';
import { padWithZeroes } from '@/data/time';
import { dayNumber, dayOfWeek, dayText, weekOf } from '@/data/time/days';

/** Counted from January of the year 0. */
export type Month = number;

export const monthOf = (day: Day): Month => Number(day.slice(0, 4)) * 12 + Number(day.slice(5, 7)) - 1;

export const addDays = (day: Day, count: number) => dayText(dayNumber(day) + count);

const firstDayOf = (month: Month) => `${Math.floor(month / 12)}-${padWithZeroes((month % 12) + 1, 2)}-01`;

export const daysOfMonth = (month: Month): Days => ({
  start: firstDayOf(month),
  finish: addDays(firstDayOf(month + 1), -1),
});

/** The service is asked for whole weeks, from Sunday to Saturday. */
export function weeksAround(month: Month): Days {
  const { start, finish } = daysOfMonth(month);
  return {
    start: dayText(dayOfWeek(weekOf(dayNumber(start)), 0)),
    finish: dayText(dayOfWeek(weekOf(dayNumber(finish)), 6)),
  };
}

/** Both ends are included. */
export const countFrom = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);

export const listDays = ({ start, finish }: Days) =>
  countFrom(dayNumber(start), dayNumber(finish)).map((day) => dayText(day));

const DAYS_BEHIND = 3;
/** As many as fit on the screen when they are empty. */
const DAYS_AHEAD = 16;

/** The month of the day on top, and its neighbour where that brings days that are in sight or nearly so. */
export function getMonthsInSight(topDay: Day) {
  const month = monthOf(topDay);
  const { start, finish } = weeksAround(month);
  return [
    month,
    ...(addDays(topDay, DAYS_AHEAD) > finish ? [month + 1] : []),
    ...(addDays(topDay, -DAYS_BEHIND) < start ? [month - 1] : []),
  ];
}
