import { convertUnit } from '@/data/model/convertUnit';
import type { TimeUnit } from '@/data/model/server';
import type { Task, TaskTotals } from '@/data/model/tasks';
import { getTimelogBoundaries } from '@/data/model/timelogBoundaries';
import { quartersInUnit, type Timelog } from '@/data/model/timelogs';
import { compareTimeslots, isPlanned, timeUnitsKeys, WorkHours } from '@/data/time';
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
function achievedInSchedule(period: ComputedTimelog, task: MeasuredTask, workHours: WorkHours) {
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
  workHours: WorkHours,
) {
  const quarters = quartersInUnit(unit);
  const room = (task.length ?? 0) * quarters;
  const needed = members.map((timelogs) => {
    const overall = timelogs.find(isGlobal);
    const remaining = overall?.computedRemaining ?? 0;
    const periods = timelogs.filter((timelog) => !isGlobal(timelog));
    if (!periods.length || !isPlanned(task.planningMode)) return remaining + (overall?.computedAchieved ?? 0);
    // Placing periods on the calendar is slow, and changes nothing where even all of them fit in.
    const atMost = periods.reduce((sum, { achieved }) => sum + Math.max(0, achieved ?? 0), remaining);
    if (atMost <= room) return atMost;
    return periods.reduce((sum, period) => sum + achievedInSchedule(period, task, workHours), remaining);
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
  const members = groupByMember(timelogs).map((ofMember) => getComputedTaskMemberTimelogs(ofMember));
  const overall = members.flatMap((ofMember) => ofMember.filter(isGlobal));
  const convert = (entries: ComputedTimelog[], toUnit: TimeUnit) =>
    entries.map((timelog) => convertUnit({ timelog, workHours, toUnit }));
  const sumUp = (unit: TimeUnit) => ({
    ...reduceTimelogsToTaskTimelogs(convert(overall, unit)),
    isComputedCompletion,
  });

  const unit = task.timeUnit ?? task.unit ?? timeUnitsKeys.days;
  return {
    timelog: sumUp(unit),
    timelogInHours: sumUp(timeUnitsKeys.hours),
    timeOffset: overrun(
      members.map((ofMember) => convert(ofMember, unit)),
      task,
      unit,
      workHours,
    ),
  };
}

/** In percent, cut and not rounded: only a task with nothing left to do is complete, whatever the amounts round to. */
export function getCompletionFromTotals({ achieved, remaining, total }: TaskTotals) {
  if (remaining === 0) return 100;
  return total ? Math.min(Math.floor(((achieved ?? 0) * 100) / total), 99) : 0;
}
