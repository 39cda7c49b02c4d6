import type { TaskGantt, Timelog } from '@/data/model';
import {
  compareTimeslots,
  isPlanned,
  type MaybeTimeslot,
  PLANNING_MODES,
  timeUnitsKeys,
  type WorkHours,
} from '@/data/time';
import type { PlannedTask } from './plan';
import { computeTaskBoundariesFromTimelog } from './timelogBounds';

const { LENGTH, START_LENGTH, START_FINISH } = PLANNING_MODES;

const plannedModeOf = (mode: PlannedTask['planningMode']) => (mode === LENGTH ? START_LENGTH : START_FINISH);

const isBefore = (a: MaybeTimeslot, b: MaybeTimeslot) => compareTimeslots(a, b) < 0;

/** The two ends of a schedule that leaves room for the time planned on the task's periods. */
function findEnds<T extends PlannedTask>(task: T, timelogs: readonly Timelog[], workHours: WorkHours) {
  const boundsWithin = (limits: Partial<TaskGantt>) =>
    computeTaskBoundariesFromTimelog({ ...task, gantt: { ...task.gantt, ...limits } }, timelogs, workHours);
  const { computedTask, firstTaskStart } = boundsWithin({});
  const { start, finish, maxTimelogsStart, minTimelogsFinish } = computedTask.gantt;
  const bounds = { maxTimelogsStart, minTimelogsFinish };
  if (!maxTimelogsStart || !minTimelogsFinish) return { bounds };

  const ends = {
    start: start && !isBefore(maxTimelogsStart, start) ? start : maxTimelogsStart,
    finish: finish && !isBefore(finish, minTimelogsFinish) ? finish : minTimelogsFinish,
  };
  if (!start && !finish) ends.start = firstTaskStart ?? ends.start;
  // Little time in a long period can be early or late in it: it goes where the given end is.
  if (!isBefore(ends.start, ends.finish)) {
    if (start) ends.finish = boundsWithin({ minStart: ends.start }).computedTask.gantt.minTimelogsFinish!;
    else ends.start = boundsWithin({ maxFinish: ends.finish }).computedTask.gantt.maxTimelogsStart!;
  }
  return { bounds, ends: isBefore(ends.start, ends.finish) ? ends : undefined };
}

/**
 * A task lasts at least as long as the time planned on its periods asks; one without a schedule gets it from them.
 * Tasks of a personal project are planned at any time.
 */
export function widenSchedule<T extends PlannedTask>(
  task: T,
  timelogs: readonly Timelog[],
  workHours: WorkHours,
  isPersonal = false,
): T {
  const placed = { ...task, isAnytime: isPersonal || task.isAnytime };
  const { bounds, ends } = findEnds(placed, timelogs, workHours);
  if (!ends) return { ...task, gantt: { ...task.gantt, ...bounds } };

  const { planningMode } = task;
  const isAnytime = isPersonal || !workHours.isWorking(ends.start) || !workHours.isWorkingEnd(ends.finish);
  return {
    ...task,
    planningMode: isPlanned(planningMode) ? planningMode : plannedModeOf(planningMode),
    isAnytime,
    length: workHours.getDeltaBetweenTimeslots(ends.start, ends.finish, isAnytime),
    unit: task.unit ?? timeUnitsKeys.days,
    gantt: { ...task.gantt, ...bounds, ...ends },
  };
}
