/** Days as whole numbers, so that they can be counted without asking the clock. Day 0 is 1 January 1970. */
const DAY_IN_MS = 86_400_000;
const FIRST_DAY = Date.UTC(1000, 0, 1) / DAY_IN_MS;
const LAST_DAY = Date.UTC(9999, 11, 31) / DAY_IN_MS;

/** Any time of a local day, or its text. */
export type DayLike = Date | string;

/** Plans ask for the same few days over and over, and reading or writing a date costs more than all the counting. */
function remembered<Given, Result>(work: (given: Given) => Result) {
  const results = new Map<Given, Result>();
  return (given: Given) => {
    const known = results.get(given);
    if (known !== undefined) return known;
    const result = work(given);
    results.set(given, result);
    return result;
  };
}

const numberOfText = remembered((text: string) => Date.parse(`${text.slice(0, 10)}T00:00:00Z`) / DAY_IN_MS);

/** NaN for a day that can't be read. */
export function dayNumber(day: DayLike | null | undefined) {
  if (!day) return Number.NaN;
  if (typeof day === 'string') return numberOfText(day);
  return Date.UTC(day.getFullYear(), day.getMonth(), day.getDate()) / DAY_IN_MS;
}

/** A mistyped length can lead beyond the years that a day text holds; it stops there. */
export const dayText = remembered((day: number) =>
  new Date(Math.max(FIRST_DAY, Math.min(day, LAST_DAY)) * DAY_IN_MS).toISOString().slice(0, 10),
);

/** Minutes are set on the local date: added to midnight, they would be off when the clocks change. */
export function localDate(day: number, minutes: number) {
  const date = new Date(day * DAY_IN_MS);
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate(), 0, minutes);
}

/** Weeks count from Sunday, as `Date` numbers its weekdays. */
const FIRST_SUNDAY = -4;
export const weekOf = (day: number) => Math.floor((day - FIRST_SUNDAY) / 7);
export const weekdayOf = (day: number) => day - FIRST_SUNDAY - 7 * weekOf(day);
export const dayOfWeek = (week: number, weekday: number) => FIRST_SUNDAY + 7 * week + weekday;
