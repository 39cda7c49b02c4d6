import { convertStartDate, getDateObjFromDateString } from './dates';
import { type DayLike, dayNumber, weekdayOf } from './days';
import { convertTimeslot, instantOf, SLOTS_IN_DAY, type Timeslot } from './timeslot';
import { timeUnitsKeys } from './units';
import { type CalendarDay, type WorkDay, workWeek } from './workWeek';

/** Time off of a person. Its ends may come as date-time texts. */
interface OffPeriod {
  id: string;
  start: Timeslot | string;
  finish: Timeslot | string;
  description?: string;
  category: number;
}

export interface OffTimeblock extends OffPeriod {
  start: Timeslot;
  finish: Timeslot;
  description: string;
}

const ALMOST_A_SLOT = 15 * 60_000 - 1;

/** A moment inside a quarter hour takes that quarter along, on both ends. */
function timeslotOf(end: Timeslot | string, isFinish: boolean) {
  if (typeof end !== 'string') return convertTimeslot({ timeslot: end, targetUnit: end.unit });
  const moment = getDateObjFromDateString(end, true);
  if (!moment) return null;
  const running = isFinish ? new Date(moment.getTime() + ALMOST_A_SLOT) : moment;
  return { ...convertStartDate(running, timeUnitsKeys.hours), unit: timeUnitsKeys.hours };
}

function offTimeblockOf({ id, start, finish, description, category }: OffPeriod): OffTimeblock[] {
  const from = timeslotOf(start, false);
  const to = timeslotOf(finish, true);
  return from && to ? [{ id, start: from, finish: to, description: description ?? '', category }] : [];
}

/** The calendar of a user or a member. Never changed: a new one is built when its days or off periods change. */
export class UserWorkHours {
  /** By weekday, 0 being Sunday. */
  readonly days: readonly WorkDay[];
  readonly offDays: readonly OffPeriod[];
  readonly offTimeblocks: readonly OffTimeblock[];

  constructor(days?: readonly CalendarDay[] | null, offDays?: readonly OffPeriod[] | null) {
    this.days = workWeek(days);
    this.offDays = offDays ?? [];
    this.offTimeblocks = this.offDays.flatMap(offTimeblockOf);
  }

  /** Worked quarter hours of the weekday, time off included: time off is shown as a share of them. */
  getNbOfWorkedSlots(day: DayLike | null | undefined, _period: 'd') {
    return this.days[weekdayOf(dayNumber(day))]?.workedSlotsCount ?? 0;
  }

  /** Those of them that lie in an off period. */
  getNbOfOffSlots(day: DayLike | null | undefined, _period: 'd') {
    const midnight = dayNumber(day) * SLOTS_IN_DAY;
    const periods = this.offTimeblocks
      .map(({ start, finish }) => ({
        start: instantOf(start) - midnight,
        finish: instantOf(finish) - midnight,
      }))
      .filter(({ start, finish }) => start < SLOTS_IN_DAY && finish > 0);
    const slots = this.days[weekdayOf(dayNumber(day))]?.slots ?? [];
    return slots.filter((slot) => periods.some(({ start, finish }) => start <= slot && slot < finish)).length;
  }
}
