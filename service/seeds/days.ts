import type * as Server from '@/data/model/server';
import { formatDate } from '@/data/time';
import { shiftDay, weekdayOf } from '../calendarDays';
import type { State } from '../state';

const DAY_IN_MS = 86_400_000;

export const TIMEZONE = 'Europe/London';

/** Every date of a seed counts from the day on which the service starts: something is always late, something due. */
export const daysOf = (state: State) => {
  const today = formatDate(state.now());
  return {
    today,
    inDays: (days: number) => shiftDay(today, days),
    ago: (days: number): Server.Instant =>
      new Date(state.now().getTime() - Math.round(days * DAY_IN_MS)).toISOString(),
  };
};

const easterOf = (year: number): Server.Day => {
  const moon = (19 * (year % 19) + 24) % 30;
  const sunday = (2 * (year % 4) + 4 * (year % 7) + 6 * moon + 5) % 7;
  return shiftDay(`${year}-03-22`, moon + sunday);
};

const firstMondayFrom = (day: Server.Day) => shiftDay(day, (7 - weekdayOf(day)) % 7);
const firstWorkdayFrom = (day: Server.Day) => (weekdayOf(day) < 5 ? day : firstMondayFrom(day));

/** The public holidays of England. */
export const holidaysOf = (year: number): Server.Day[] => {
  const easter = easterOf(year);
  const christmas = firstWorkdayFrom(`${year}-12-25`);
  return [
    firstWorkdayFrom(`${year}-01-01`),
    shiftDay(easter, -2),
    shiftDay(easter, 1),
    firstMondayFrom(`${year}-05-01`),
    firstMondayFrom(`${year}-05-25`),
    firstMondayFrom(`${year}-08-25`),
    christmas,
    firstWorkdayFrom(shiftDay(christmas, 1)),
  ];
};
