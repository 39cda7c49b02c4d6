import { getISOWeek } from 'date-fns/getISOWeek';
import { getISOWeekYear } from 'date-fns/getISOWeekYear';
import { isValid } from 'date-fns/isValid';
import { parseISO } from 'date-fns/parseISO';
import { startOfDay } from 'date-fns/startOfDay';
import { dayNumber, dayText, localDate } from './days';
import { type IfGiven, instantOf, type MaybeTimeslot, SLOTS_IN_DAY } from './timeslot';
import { type TimeUnitKey, timeUnitsKeys } from './units';

const MINUTES_IN_SLOT = 15;

export const padWithZeroes = (value: number, width: number) => String(value).padStart(width, '0');

/** The name of the device's time zone, such as 'Europe/Paris'. */
export const getTimezoneOffset = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

/** Local midnight of the day that a day text or a moment falls on here; with `full`, the moment itself. */
export function getDateObjFromDateString(text: string | null | undefined, full = false): Date | null {
  const moment = parseISO(text ?? '');
  if (!isValid(moment)) return null;
  return full ? moment : startOfDay(moment);
}

export function getDateObjFromTimeslot<Given extends MaybeTimeslot>(timeslot: Given): IfGiven<Given, Date> {
  const instant = instantOf(timeslot);
  if (Number.isNaN(instant)) return null as IfGiven<Given, Date>;
  const day = Math.floor(instant / SLOTS_IN_DAY);
  return localDate(day, (instant - day * SLOTS_IN_DAY) * MINUTES_IN_SLOT);
}

/** By time, for days as for moments, a missing one first. Comparing them as words takes a phone far longer. */
export const compareDates = (one: string | null | undefined, other: string | null | undefined) => {
  const [a, b] = [one ?? '', other ?? ''];
  return a === b ? 0 : a < b ? -1 : 1;
};

export const formatDate = (date: Date) => dayText(dayNumber(date));
export const getTimeslotDateFromDate = formatDate;

/** '01-2025' for 30 December 2024: weeks belong to the year that holds their Thursday. */
export const formatWeek = (date: Date) => `${padWithZeroes(getISOWeek(date), 2)}-${getISOWeekYear(date)}`;
export const formatMonth = (date: Date) => `${padWithZeroes(date.getMonth() + 1, 2)}-${date.getFullYear()}`;

/** The quarter hour, or the day, that is running at a moment. */
export function convertStartDate(date: Date, unit: TimeUnitKey) {
  const minutes = unit === timeUnitsKeys.days ? 0 : date.getHours() * 60 + date.getMinutes();
  return { date: formatDate(date), offset: Math.floor(minutes / MINUTES_IN_SLOT) };
}
