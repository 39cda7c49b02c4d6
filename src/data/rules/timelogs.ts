import { convertUnit } from '@/data/model/convertUnit';
import type { CustomValue, PeriodType, TimeUnit } from '@/data/model/server';
import type { ComputedAmounts, Timelog } from '@/data/model/timelogs';
import { compareDates, WorkHours } from '@/data/time';
import { sumOf } from './amounts';
import { groupByPeriod } from './periods';

type Computed = Omit<ComputedAmounts, 'globalEstimation'>;

/** A timelog, or what several amount to, with the amounts that follow. Sums have no id and no member. */
export type ComputedTimelog = Omit<Partial<Timelog>, keyof Computed> & Computed;

/** The timelog with its total, and with the service's custom values under the name that the store uses. */
export function computeTimelog<Given extends Partial<Timelog> & { customValues?: CustomValue[] }>(
  timelog: Given,
) {
  const { estimated, achieved, remaining, customValues } = timelog;
  let total = achieved ?? null;
  if (remaining != null) total = (achieved ?? 0) + remaining;
  else if (estimated != null) total = Math.max(estimated, achieved ?? 0);
  return {
    ...timelog,
    total,
    ...(customValues !== undefined && { subscriptionCustomValues: customValues }),
  };
}

const computePeriod = (timelog: Partial<Timelog>): ComputedTimelog => ({
  ...timelog,
  computedEstimated: null,
  computedPlan: timelog.estimated ?? null,
  computedToPlan: null,
  computedAchieved: timelog.achieved ?? null,
  computedRemaining: null,
  computedTotal: timelog.achieved ?? null,
});

function remainingOf({ estimated, remaining }: Partial<Timelog>, achieved: number | null) {
  if (remaining != null) return Math.max(0, remaining);
  if (estimated != null) return Math.max(0, estimated - (achieved ?? 0));
  return achieved === null ? null : 0;
}

function computeGlobal(timelog: Partial<Timelog>, periods: readonly Partial<Timelog>[]): ComputedTimelog {
  const achieved = periods.length
    ? sumOf(periods.map((period) => period.achieved))
    : (timelog.achieved ?? null);
  const remaining = remainingOf(timelog, achieved);
  const stillPlanned = sumOf(periods.map((period) => (period.achieved == null ? period.estimated : null)));
  return {
    ...timelog,
    computedEstimated: timelog.estimated ?? null,
    computedPlan: sumOf(periods.map((period) => period.estimated)),
    computedToPlan: remaining === null ? null : remaining - (stillPlanned ?? 0),
    computedAchieved: achieved,
    computedRemaining: remaining,
    computedTotal: sumOf([achieved, remaining]),
  };
}

/** Stands in for a member who has only dated timelogs, or none. */
const sumUpPeriods = (periods: readonly Partial<Timelog>[]): ComputedTimelog => {
  let earliest: Partial<Timelog> | undefined;
  for (const period of periods) {
    if (period.unit && (!earliest || compareDates(period.periodDate, earliest.periodDate) <= 0))
      earliest = period;
  }
  const sum = computeGlobal({ unit: earliest?.unit }, periods);
  return { ...sum, computedToPlan: null, computedTotal: sum.computedAchieved ?? 0 };
};

/** What one member's timelogs amount to over the whole task. It copies no period, of which there may be thousands. */
export function getOverallTimelogs(timelogs: readonly Partial<Timelog>[], withStandIn = true) {
  const periods = timelogs.filter(({ periodType }) => periodType);
  const globals = timelogs
    .filter(({ periodType }) => !periodType)
    .map((entry) => computeGlobal(entry, periods));
  return withStandIn && !globals.length ? [sumUpPeriods(periods)] : globals;
}

const defaultWorkHours = new WorkHours();

/** One member's timelogs on one task with the amounts that follow: the latest period first, the whole task last. */
export function getComputedTaskMemberTimelogs(
  timelogs: readonly Partial<Timelog>[],
  options: {
    groupBy?: PeriodType | null;
    toUnit?: TimeUnit | null;
    workHours?: WorkHours | null;
    withGlobalTimelog?: boolean;
  } = {},
): ComputedTimelog[] {
  const { groupBy, toUnit, workHours = defaultWorkHours, withGlobalTimelog = true } = options;
  const entries = groupByPeriod(timelogs, groupBy);
  const periods = entries
    .filter((entry) => entry.periodType)
    .sort((a, b) => compareDates(b.periodDate, a.periodDate))
    .map(computePeriod);
  const computed = [...periods, ...getOverallTimelogs(entries, withGlobalTimelog)];
  return toUnit && workHours
    ? computed.map((timelog) => convertUnit({ timelog, workHours, toUnit }))
    : computed;
}
