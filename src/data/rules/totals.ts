import { convertAmount, convertUnit } from '@/data/model/convertUnit';
import type { TimeUnit } from '@/data/model/server';
import type { Task, TaskTotals } from '@/data/model/tasks';
import { getDayAfterPeriod, getMaxPlan, getTimelogBoundaries } from '@/data/model/timelogBoundaries';
import { quartersInUnit, type Timelog } from '@/data/model/timelogs';
import { compareTimeslots, isPlanned, timeUnitsKeys, WorkHours } from '@/data/time';
import { largestOf, sumOf } from './amounts';
import { groupByMember } from './groupByMember';
import { type ComputedTimelog, getOverallTimelogs } from './timelogs';

type MeasuredTask = Partial<Pick<Task, 'timeUnit' | 'unit' | 'length' | 'planningMode' | 'isAnytime'>> &
  Pick<Task, 'gantt'>;

const isGlobal = (timelog: Partial<Timelog>) => !timelog.periodType;

/** Adds up what each member has to do and has done on the whole task. */
export function reduceTimelogsToTaskTimelogs(entries: readonly ComputedTimelog[]) {
  const totals = entries.map((entry) => entry.computedTotal);
  return {
    plan: sumOf(entries.map((entry) => entry.computedPlan)),
    toPlan: sumOf(entries.map((entry) => entry.computedToPlan)),
    estimated: sumOf(entries.map((entry) => entry.computedEstimated)),
    achieved: sumOf(entries.map((entry) => entry.computedAchieved)),
    remaining: sumOf(entries.map((entry) => entry.computedRemaining)),
    total: sumOf(totals),
    maxTotal: largestOf(totals),
  };
}

const liesWithin = (
  periodDate: string,
  periodType: Timelog['periodType'],
  { start, finish }: Task['gantt'],
) =>
  !!start && !!finish && start.date < periodDate && getDayAfterPeriod(periodDate, periodType) <= finish.date;

/** The part of a period's achieved time that lies within the task's schedule. */
function achievedInSchedule(period: Timelog, task: MeasuredTask, workHours: WorkHours) {
  const { periodDate, periodType, unit, achieved } = period;
  if (!periodDate || !achieved || achieved < 0) return 0;
  // Only at the ends of the schedule does it matter where in the period the time lies.
  if (liesWithin(periodDate, periodType, task.gantt))
    return Math.min(getMaxPlan({ periodDate, periodType, unit }, workHours, task), achieved);
  const { start, finish, maxPlan } = getTimelogBoundaries(period, workHours, task);
  if (!start || !finish) return 0;
  const schedule = task.gantt;
  const endsInside =
    compareTimeslots(finish, schedule.start) > 0 && compareTimeslots(finish, schedule.finish) <= 0;
  const startsInside =
    compareTimeslots(start, schedule.start) >= 0 && compareTimeslots(start, schedule.finish) < 0;
  return endsInside || startsInside ? Math.min(maxPlan ?? 0, achieved) : 0;
}

interface MemberTime {
  overall: ComputedTimelog[];
  periods: Timelog[];
}

/** How far the work of the busiest member goes beyond the length of the task. */
function overrun(members: readonly MemberTime[], task: MeasuredTask, unit: TimeUnit, workHours: WorkHours) {
  const quarters = quartersInUnit(unit);
  const room = (task.length ?? 0) * quarters;
  const needed = members.map((member) => {
    const overall = convertUnit({ timelog: member.overall[0]!, workHours, toUnit: unit });
    const remaining = overall.computedRemaining ?? 0;
    if (!member.periods.length || !isPlanned(task.planningMode))
      return remaining + (overall.computedAchieved ?? 0);
    const periods = member.periods.map((timelog) => ({ timelog, workHours, toUnit: unit }));
    // Placing periods on the calendar is slow, and changes nothing where even all of them fit in.
    const atMost = periods.reduce(
      (sum, period) => sum + convertAmount(Math.max(0, period.timelog.achieved ?? 0), period),
      remaining,
    );
    if (atMost <= room) return atMost;
    return periods.reduce(
      (sum, period) => sum + achievedInSchedule(convertUnit(period), task, workHours),
      remaining,
    );
  });
  return Math.max(0, Math.ceil((Math.max(0, ...needed) - room) / quarters));
}

const defaultWorkHours = new WorkHours();

/** The sums of a task's timelogs, in the task's unit and in hours, and how far they overrun the task. */
export function getTaskTotals(
  task: MeasuredTask,
  timelogs: readonly Timelog[],
  workHours = defaultWorkHours,
): { timelog: TaskTotals; timelogInHours: TaskTotals; timeOffset: number } {
  const isComputedCompletion = timelogs.some(
    (timelog) => isGlobal(timelog) && (timelog.estimated != null || timelog.remaining != null),
  );
  const members = groupByMember(timelogs).map((ofMember) => ({
    overall: getOverallTimelogs(ofMember),
    periods: ofMember.filter((timelog) => !isGlobal(timelog)),
  }));
  const overall = members.flatMap((member) => member.overall);
  const sumUp = (toUnit: TimeUnit) => ({
    ...reduceTimelogsToTaskTimelogs(overall.map((timelog) => convertUnit({ timelog, workHours, toUnit }))),
    isComputedCompletion,
  });

  const unit = task.timeUnit ?? task.unit ?? timeUnitsKeys.days;
  return {
    timelog: sumUp(unit),
    timelogInHours: sumUp(timeUnitsKeys.hours),
    timeOffset: overrun(members, task, unit, workHours),
  };
}

/** In percent, cut and not rounded: only a task with nothing left to do is complete, whatever the amounts round to. */
export function getCompletionFromTotals({ achieved, remaining, total }: TaskTotals) {
  if (remaining === 0) return 100;
  return total ? Math.min(Math.floor(((achieved ?? 0) * 100) / total), 99) : 0;
}
