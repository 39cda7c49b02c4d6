import type { Timelog } from '@/data/model';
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

const isBefore = (a: MaybeTimeslot, b: MaybeTimeslot) => compareTimeslots(a, b) < 0;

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
  const { computedTask, firstTaskStart } = computeTaskBoundariesFromTimelog(
    { ...task, isAnytime: isPersonal || task.isAnytime },
    timelogs,
    workHours,
  );
  const { maxTimelogsStart, minTimelogsFinish } = computedTask.gantt;
  const bounded = { ...task, gantt: computedTask.gantt };
  if (!maxTimelogsStart || !minTimelogsFinish) return bounded;

  const asked = task.gantt;
  let start = asked.start ?? (asked.finish ? maxTimelogsStart : firstTaskStart);
  const finish =
    asked.finish && !isBefore(asked.finish, minTimelogsFinish) ? asked.finish : minTimelogsFinish;
  if (isBefore(maxTimelogsStart, start) || !isBefore(start, finish)) start = maxTimelogsStart;
  // Little time in a long period may be planned late or early in it, which leaves nothing in between.
  if (!isBefore(start, finish)) start = firstTaskStart;
  if (!isBefore(start, finish)) return bounded;

  const { planningMode } = task;
  const isAnytime = isPersonal || !workHours.isWorking(start) || !workHours.isWorkingEnd(finish);
  return {
    ...bounded,
    planningMode: isPlanned(planningMode)
      ? planningMode
      : planningMode === PLANNING_MODES.LENGTH
        ? PLANNING_MODES.START_LENGTH
        : PLANNING_MODES.START_FINISH,
    isAnytime,
    length: workHours.getDeltaBetweenTimeslots(start, finish, isAnytime),
    unit: task.unit ?? timeUnitsKeys.days,
    gantt: { ...bounded.gantt, start, finish },
  };
}
