import {
  convertTimeslot,
  SHIFT_TIMESLOT_MODE,
  type Timeslot,
  timeUnitsKeys,
  type WorkHours,
} from '@/data/time';
import type { PlanLink, PlannedTask } from './plan';

const { S_TO_S, F_TO_S } = SHIFT_TIMESLOT_MODE;

type Lag = Pick<PlanLink, 'frozenLength' | 'frozenUnit'>;
type PlannedUnit = Pick<PlannedTask, 'unit' | 'isAnytime'>;

/** Up to its first worked slot a day has not begun: rounded to the next day, linked tasks would drift at every move. */
function roundUp(
  timeslot: Timeslot,
  targetUnit: Timeslot['unit'],
  isAnytime: PlannedTask['isAnytime'],
  workHours: WorkHours,
) {
  const hasDayBegun = timeslot.offset > workHours.getOpenAt(timeslot.date, isAnytime);
  return convertTimeslot({ timeslot, targetUnit, roundToNext: hasDayBegun });
}

/** Where a link lets the second task start, once the first one finishes. Lags are counted in worked time. */
export function startAfter(link: Lag, finish: Timeslot, successor: PlannedUnit, workHours: WorkHours) {
  const { isAnytime } = successor;
  const unit = successor.unit ?? timeUnitsKeys.days;
  let start = finish;
  if (link.frozenLength != null) {
    start = roundUp(start, link.frozenUnit ?? unit, false, workHours);
    start = workHours.getCurrentOrNextWorkedTimeslot(start, false);
    start = workHours.getNthNextTimeslot(start, link.frozenLength, S_TO_S, false);
  }
  return workHours.getCurrentOrNextWorkedTimeslot(roundUp(start, unit, isAnytime, workHours), isAnytime);
}

/** Where a link lets the first task finish, when the second one starts. */
export function finishBefore(link: Lag, start: Timeslot, predecessor: PlannedUnit, workHours: WorkHours) {
  const unit = predecessor.unit ?? timeUnitsKeys.days;
  let finish = start;
  if (link.frozenLength != null) {
    finish = convertTimeslot({ timeslot: finish, targetUnit: link.frozenUnit ?? unit });
    finish = workHours.getNthPreviousTimeslot(finish, link.frozenLength, F_TO_S, false);
  }
  return convertTimeslot({ timeslot: finish, targetUnit: unit });
}

/** The worked time between two tasks, in the unit of the second. None unless both have their place in worked time. */
export function getLag(from: PlannedTask, to: PlannedTask, workHours: WorkHours) {
  if (!from.gantt.finish || !to.gantt.start || from.isAnytime || to.isAnytime) return null;
  const earliest = startAfter({}, from.gantt.finish, to, workHours);
  const lag = workHours.getDeltaBetweenTimeslots(earliest, to.gantt.start, false);
  return { frozenLength: Math.max(0, lag), frozenUnit: earliest.unit };
}
