import { startOfMonth } from 'date-fns/startOfMonth';
import { startOfQuarter } from 'date-fns/startOfQuarter';
import { startOfWeek } from 'date-fns/startOfWeek';
import { startOfYear } from 'date-fns/startOfYear';
import type { Timelog } from '@/data/model';
import type { PeriodType } from '@/data/model/server';
import { formatDate, getDateObjFromDateString } from '@/data/time';
import { sumOf } from './amounts';
import { startOfSemester } from './halfYears';

const startOfPeriod: Record<Exclude<PeriodType, 'd'>, (date: Date) => Date> = {
  w: (date) => startOfWeek(date, { weekStartsOn: 1 }),
  m: startOfMonth,
  '3m': startOfQuarter,
  '6m': startOfSemester,
  y: startOfYear,
};

/** Dated timelogs summed up over longer periods, followed by the one over the whole task. */
export function groupByPeriod(timelogs: readonly Partial<Timelog>[], groupBy: PeriodType | null | undefined) {
  if (!groupBy || groupBy === 'd') return [...timelogs];
  const periods = new Map<string, Partial<Timelog>[]>();
  for (const timelog of timelogs) {
    const date = timelog.periodType && getDateObjFromDateString(timelog.periodDate);
    if (!date) continue;
    const periodDate = formatDate(startOfPeriod[groupBy](date));
    periods.set(periodDate, [...(periods.get(periodDate) ?? []), timelog]);
  }
  const sums = [...periods].map(([periodDate, grouped]): Partial<Timelog> => {
    const sum = (amount: 'estimated' | 'achieved' | 'remaining' | 'total') =>
      sumOf(grouped.map((timelog) => timelog[amount]));
    return {
      periodType: groupBy,
      periodDate,
      unit: grouped[0]?.unit,
      estimated: sum('estimated'),
      achieved: sum('achieved'),
      remaining: sum('remaining'),
      total: sum('total'),
    };
  });
  const overWholeTask = timelogs.findLast((timelog) => !timelog.periodType);
  return overWholeTask ? [...sums, overWholeTask] : sums;
}
