import { convertUnit } from '@/data/model/convertUnit';
import type { TaskGantt } from '@/data/model/tasks';
import { getDayAfterPeriod } from '@/data/model/timelogBoundaries';
import { quartersInUnit, type Timelog } from '@/data/model/timelogs';
import {
  compareDates,
  compareTimeslots,
  createTimeslot,
  type MaybeTimeslot,
  SHIFT_TIMESLOT_MODE,
  type Timeslot,
  timeUnitsKeys,
  type WorkHours,
} from '@/data/time';
import { groupByMember } from './groupByMember';
import type { PlannedTask } from './plan';

const { S_TO_S, S_TO_F } = SHIFT_TIMESLOT_MODE;
const { days, hours } = timeUnitsKeys;

type PeriodTimelog = Pick<Timelog, 'memberId' | 'unit'> &
  Partial<Pick<Timelog, 'periodDate' | 'periodType' | 'estimated' | 'startOffset' | 'finishOffset'>>;

const earlier = (a: Timeslot, b: MaybeTimeslot) => (b && compareTimeslots(b, a) < 0 ? b : a);
const later = (a: Timeslot, b: MaybeTimeslot) => (b && compareTimeslots(b, a) > 0 ? b : a);

/** The worked time of a period. One without any is taken as it is: its time was planned there on purpose. */
function findWorkedTime(
  timelog: PeriodTimelog,
  periodType: Timelog['periodType'],
  task: PlannedTask,
  workHours: WorkHours,
) {
  const date = timelog.periodDate ?? '';
  const unit = task.unit ?? days;
  const firstDay = createTimeslot(date, 0, unit);
  const end = createTimeslot(getDayAfterPeriod(date, periodType), 0, unit);
  const isAnytime = task.isAnytime || workHours.getDeltaBetweenTimeslots(firstDay, end, false) === 0;
  return {
    isAnytime,
    start: workHours.getCurrentOrNextWorkedTimeslot(firstDay, isAnytime),
    finish: workHours.getNthPreviousTimeslot(end, 1, S_TO_F, isAnytime),
    end,
  };
}

/** What one member's planned periods ask of the task. */
function getMemberBounds(timelogs: readonly PeriodTimelog[], task: PlannedTask, workHours: WorkHours) {
  const unit = task.unit ?? days;
  const { minStart, maxFinish } = task.gantt;
  const inOrder = [...timelogs].sort((a, b) => compareDates(a.periodDate, b.periodDate));
  const first = convertUnit({ timelog: inOrder[0]!, workHours, toUnit: unit });
  const last = convertUnit({ timelog: inOrder.at(-1)!, workHours, toUnit: unit });
  const firstPeriod = findWorkedTime(first, first.periodType, task, workHours);
  const lastPeriod = findWorkedTime(last, first.periodType, task, workHours);
  const unitsOf = ({ estimated }: PeriodTimelog) => (estimated ?? 0) / quartersInUnit(unit);

  let latestStart = workHours.getNthPreviousTimeslot(
    earlier(firstPeriod.end, maxFinish),
    unitsOf(first),
    S_TO_S,
    firstPeriod.isAnytime,
  );
  if (unit === hours && first.startOffset != null && first.startOffset < latestStart.offset) {
    latestStart = createTimeslot(latestStart.date, first.startOffset, unit);
  }
  let earliestFinish = workHours.getNthNextTimeslot(
    later(lastPeriod.start, minStart),
    unitsOf(last),
    S_TO_F,
    lastPeriod.isAnytime,
  );
  if (unit === hours && last.finishOffset != null && last.finishOffset > earliestFinish.offset) {
    earliestFinish = createTimeslot(earliestFinish.date, last.finishOffset, unit);
  }
  return {
    firstStart: firstPeriod.start,
    latestStart: later(later(latestStart, firstPeriod.start), minStart),
    earliestFinish: earlier(earlier(earliestFinish, lastPeriod.finish), maxFinish),
  };
}

/** How late the task may start and how early it may finish for the time planned on its periods to fit in. */
export function computeTaskBoundariesFromTimelog<T extends PlannedTask>(
  task: T,
  timelogs: readonly PeriodTimelog[],
  workHours: WorkHours,
) {
  const planned = timelogs.filter((timelog) => timelog.periodDate && (timelog.estimated ?? 0) > 0);
  const members = groupByMember(planned).map((ofMember) => getMemberBounds(ofMember, task, workHours));
  const earliest = (slots: Timeslot[]) => slots.sort(compareTimeslots)[0] ?? null;
  const latest = (slots: Timeslot[]) => slots.sort(compareTimeslots).at(-1) ?? null;
  const bounds: Pick<TaskGantt, 'maxTimelogsStart' | 'minTimelogsFinish'> = {
    maxTimelogsStart: earliest(members.map((member) => member.latestStart)),
    minTimelogsFinish: latest(members.map((member) => member.earliestFinish)),
  };
  return {
    computedTask: { ...task, gantt: { ...task.gantt, ...bounds } },
    firstTaskStart: earliest(members.map((member) => member.firstStart)),
    maxTaskPeriodFirstDay: bounds.maxTimelogsStart,
  };
}
