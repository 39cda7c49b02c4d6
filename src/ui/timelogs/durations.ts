import { isSameDay } from 'date-fns/isSameDay';
import { isSameMonth } from 'date-fns/isSameMonth';
import { isSameWeek } from 'date-fns/isSameWeek';
import type { TimeUnit } from '@/data/model/server';
import { timeUnitsKeys } from '@/data/time';

/** Which amount of a timelog is measured. */
export const TIMELOG_FIELDS = {
  NONE: 'NONE',
  PLANNED: 'PLANNED',
  ACHIEVED: 'ACHIEVED',
  AGGREGATED: 'AGGREGATED',
} as const;
export type TimelogField = keyof typeof TIMELOG_FIELDS;

/** What takes up a part of somebody's day. Durations count quarter hours. */
export interface Measurable {
  isOff?: boolean;
  timeDuration?: number;
  estimated?: number | null;
  achieved?: number | null;
  unit?: TimeUnit | null;
  /** The worked quarter hours of its day, which amounts in days are a share of. */
  dayLength?: number;
}

export function getDuration(entry: Measurable, field: TimelogField = 'NONE') {
  if (entry.isOff || field === 'NONE') return entry.timeDuration ?? 0;
  const planned = field === 'ACHIEVED' ? 0 : (entry.estimated ?? 0);
  const achieved = field === 'PLANNED' ? 0 : (entry.achieved ?? 0);
  const amount = Math.max(planned, achieved);
  return entry.unit === timeUnitsKeys.days ? ((entry.dayLength ?? 0) * amount) / 4 : amount;
}

const sumWithin =
  (isTogether: (one: Date, other: Date) => boolean) =>
  (entries: readonly (Measurable & { date: Date })[], day: Date, field: TimelogField) =>
    entries.reduce((sum, entry) => (isTogether(entry.date, day) ? sum + getDuration(entry, field) : sum), 0);

export const getDayDuration = sumWithin(isSameDay);
export const getWeekDuration = sumWithin((one, other) => isSameWeek(one, other, { weekStartsOn: 1 }));
export const getMonthDuration = sumWithin(isSameMonth);
