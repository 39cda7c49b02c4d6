import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { addWeeks } from 'date-fns/addWeeks';
import { parseISO } from 'date-fns/parseISO';
import { startOfDay } from 'date-fns/startOfDay';
import { startOfISOWeek } from 'date-fns/startOfISOWeek';
import { startOfMonth } from 'date-fns/startOfMonth';
import type { Day } from '@/data/model/server';
import type { StatisticRange } from '@/data/model/userDetails';
import { formatDate, formatMonth, formatWeek } from '@/data/time';
import { StatPeriodFilter, TodayPos } from './enums';

const { DAY, WEEK, MONTH } = StatPeriodFilter;

const DAYS_PER_WEEK = 7;
const FIVE_WEEKS = 5;
const SIX_MONTHS = 6;

interface Period {
  /** How many of them a window holds. */
  columns: number;
  startOf: (date: Date) => Date;
  add: (date: Date, amount: number) => Date;
  /** What the service keeps a count under. */
  keyOf: (date: Date) => string;
}

const periods: Record<StatPeriodFilter, Period> = {
  [DAY]: { columns: DAYS_PER_WEEK, startOf: startOfDay, add: addDays, keyOf: formatDate },
  [WEEK]: {
    columns: FIVE_WEEKS,
    startOf: startOfISOWeek,
    add: addWeeks,
    keyOf: (date) => formatWeek(date).slice(0, 2),
  },
  [MONTH]: {
    columns: SIX_MONTHS,
    startOf: startOfMonth,
    add: addMonths,
    keyOf: (date) => formatMonth(date).slice(0, 2),
  },
};

/** Whole days, weeks or months, from the first day of the first to the last day of the last. */
export type StatWindow = StatisticRange;

const windowFrom = (start: Date, periodType: StatPeriodFilter): StatWindow => {
  const { add, columns } = periods[periodType];
  return { start: formatDate(start), end: formatDate(addDays(add(start, columns), -1)), periodType };
};

export const getCurrentWindow = (today: Day, periodType: StatPeriodFilter, todayPos: TodayPos) => {
  const { add, startOf, columns } = periods[periodType];
  const before = todayPos === TodayPos.END_TODAY ? columns - 1 : 0;
  return windowFrom(add(startOf(parseISO(today)), -before), periodType);
};

export const moveWindow = ({ start, periodType }: StatWindow, direction: 1 | -1) => {
  const { add, columns } = periods[periodType];
  return windowFrom(add(parseISO(start), direction * columns), periodType);
};

/** The first windows of all cards together: eleven months, so that no two have the same number. */
export const getFirstRange = (today: Day): StatisticRange => ({
  ...getCurrentWindow(today, MONTH, TodayPos.START_TODAY),
  start: getCurrentWindow(today, MONTH, TodayPos.END_TODAY).start,
});

export const isWindow = ({ start, end, periodType }: StatisticRange) =>
  windowFrom(parseISO(start), periodType).end === end;

export const covers = (range: StatisticRange, { start, end, periodType }: StatWindow) =>
  range.periodType === periodType && range.start <= start && end <= range.end;

export const isSame = (one: StatisticRange, other: StatisticRange) =>
  covers(one, other) && covers(other, one);

/** The time that one column stands for. */
export interface Bucket {
  date: Date;
  key: string;
  isCurrent: boolean;
}

export const getBuckets = ({ start, periodType }: StatWindow, today: Day): Bucket[] => {
  const { add, startOf, keyOf, columns } = periods[periodType];
  const current = formatDate(startOf(parseISO(today)));
  return Array.from({ length: columns }, (_, index) => {
    const date = add(parseISO(start), index);
    return { date, key: keyOf(date), isCurrent: formatDate(date) === current };
  });
};
