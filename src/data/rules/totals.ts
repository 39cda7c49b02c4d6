import type { TimeUnit } from '@/data/model/server';
import type { Task, TaskTotals } from '@/data/model/tasks';
import { getTimelogBoundaries } from '@/data/model/timelogBoundaries';
import { quartersInUnit, type Timelog } from '@/data/model/timelogs';
import { compareTimeslots, isPlanned, timeUnitsKeys, type WorkHours } from '@/data/time';
import { largestOf, sumOf } from './amounts';
import { groupByMember } from './groupByMember';
import { type ComputedTimelog, getComputedTaskMemberTimelogs } from './timelogs';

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

/** The part of a period's achieved time that lies within the task's schedule. */
function achievedInSchedule(period: ComputedTimelog, task: MeasuredTask, workHours: WorkHours | undefined) {
  if (!period.achieved || period.achieved < 0) return 0;
  const { start, finish, maxPlan } = getTimelogBoundaries(period, workHours, task);
  if (!start || !finish) return 0;
  const schedule = task.gantt;
  const endsInside =
    compareTimeslots(finish, schedule.start) > 0 && compareTimeslots(finish, schedule.finish) <= 0;
  const startsInside =
    compareTimeslots(start, schedule.start) >= 0 && compareTimeslots(start, schedule.finish) < 0;
  return endsInside || startsInside ? Math.min(maxPlan ?? 0, period.achieved) : 0;
}

/** How far the work of the busiest member goes beyond the length of the task. */
function overrun(
  members: readonly ComputedTimelog[][],
  task: MeasuredTask,
  unit: TimeUnit,
  workHours: WorkHours | undefined,
) {
  const needed = members.map((timelogs) => {
    const overall = timelogs.find(isGlobal);
    const periods = timelogs.filter((timelog) => !isGlobal(timelog));
    const achieved =
      periods.length && isPlanned(task.planningMode)
        ? sumOf(periods.map((period) => achievedInSchedule(period, task, workHours)))
        : overall?.computedAchieved;
    return (overall?.computedRemaining ?? 0) + (achieved ?? 0);
  });
  const quarters = quartersInUnit(unit);
  return Math.max(0, Math.ceil(Math.max(0, ...needed) / quarters - (task.length ?? 0)));
}

/** The sums of a task's timelogs, in the task's unit and in hours, and how far they overrun the task. */
export function getTaskTotals(
  task: MeasuredTask,
  timelogs: readonly Timelog[],
  workHours?: WorkHours,
): { timelog: TaskTotals; timelogInHours: TaskTotals; timeOffset: number } {
  const byMember = groupByMember(timelogs);
  const isComputedCompletion = timelogs.some(
    (timelog) => isGlobal(timelog) && (timelog.estimated != null || timelog.remaining != null),
  );
  const computeIn = (toUnit: TimeUnit) =>
    byMember.map((ofMember) => getComputedTaskMemberTimelogs(ofMember, { toUnit, workHours }));
  const sumUp = (members: ComputedTimelog[][]) => ({
    ...reduceTimelogsToTaskTimelogs(members.flat().filter(isGlobal)),
    isComputedCompletion,
  });

  const unit = task.timeUnit ?? task.unit ?? timeUnitsKeys.days;
  const members = computeIn(unit);
  return {
    timelog: sumUp(members),
    timelogInHours: sumUp(computeIn(timeUnitsKeys.hours)),
    timeOffset: overrun(members, task, unit, workHours),
  };
}

/** In percent, cut and not rounded: only a task with nothing left to do is complete, whatever the amounts round to. */
export function getCompletionFromTotals({ achieved, remaining, total }: TaskTotals) {
  if (remaining === 0) return 100;
  return total ? Math.min(Math.floor(((achieved ?? 0) * 100) / total), 99) : 0;
}
