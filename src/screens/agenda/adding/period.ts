import type { Day } from '@/data/model/server';
import { compareTimeslots, createTimeslot, SLOTS_IN_DAY, timeUnitsKeys } from '@/data/time';
import { addDays } from '../months';

const HOUR = 4;

/** What a form holds of a period. Days come in pairs, and so do hours, in quarters from midnight. */
export interface Period {
  days?: { start: Day; end: Day };
  hours?: { start: number; end: number };
}

export const periodOn = (day: Day | undefined): Period => (day ? { days: { start: day, end: day } } : {});

/** Such hours need two days. */
const lastsOvernight = ({ hours }: Period) => !!hours && hours.start >= hours.end;
const isOneDay = ({ days }: Period) => days?.start === days?.end;

export function withStartDay(period: Period, start: Day): Period {
  const earliest = lastsOvernight(period) ? addDays(start, 1) : start;
  const end = period.days && period.days.end > earliest ? period.days.end : earliest;
  return { ...period, days: { start, end } };
}

export function withEndDay(period: Period, end: Day): Period {
  const latest = lastsOvernight(period) ? addDays(end, -1) : end;
  const start = period.days && period.days.start < latest ? period.days.start : latest;
  return { ...period, days: { start, end } };
}

export function withStartHour(period: Period, start: number): Period {
  const { hours } = period;
  const keepsEnd = hours && (!isOneDay(period) || start < hours.end);
  return { ...period, hours: { start, end: keepsEnd ? hours.end : Math.min(start + HOUR, SLOTS_IN_DAY) } };
}

export function withEndHour(period: Period, end: number): Period {
  const { hours } = period;
  const keepsStart = hours && (!isOneDay(period) || end > hours.start);
  return { ...period, hours: { start: keepsStart ? hours.start : Math.max(end - HOUR, 0), end } };
}

/** Nothing without days, or for a period that ends where it begins: at the midnight of its only day. */
export function toTimeslots({ days, hours }: Period) {
  if (!days) return undefined;
  const unit = hours ? timeUnitsKeys.hours : timeUnitsKeys.days;
  const start = createTimeslot(days.start, hours?.start ?? 0, unit);
  const finish = createTimeslot(days.end, hours?.end ?? SLOTS_IN_DAY, unit);
  return compareTimeslots(start, finish) < 0 ? { start, finish } : undefined;
}
