import { type DayLike, dayNumber, weekdayOf } from './days';
import { findLongPauses, givesUpBetween, type Pause } from './pauses';
import {
  type IfGiven,
  instantOf,
  type MaybeTimeslot,
  SLOTS_IN_DAY,
  type Timeslot,
  timeslotAt,
  unitSize,
} from './timeslot';
import { type TimeUnitKey, timeUnitsKeys } from './units';
import { everyUnit, isWorked, WorkedSlots, type WorkedUnits, workedDays } from './workedUnits';
import { type CalendarDay, type WorkDay, workWeek } from './workWeek';

/** What the given and the resulting timeslot are meant as: a start (S) or a finish (F). */
export const SHIFT_TIMESLOT_MODE = {
  S_TO_F: 'S_TO_F',
  F_TO_S: 'F_TO_S',
  S_TO_S: 'S_TO_S',
  F_TO_F: 'F_TO_F',
} as const;
type ShiftTimeslotMode = keyof typeof SHIFT_TIMESLOT_MODE;
const { S_TO_F, F_TO_S, S_TO_S, F_TO_F } = SHIFT_TIMESLOT_MODE;

/** True counts every unit, anything else only worked time. */
export type Anytime = boolean | null | undefined;

type MaybeDay = DayLike | null | undefined;

/** A begun unit counts whole, rounding noise does not. */
const wholeUnits = (count: number | null | undefined) => Math.max(0, Math.ceil((count ?? 0) - 1e-9));

const givesFinish = (mode: ShiftTimeslotMode) => mode === S_TO_F || mode === F_TO_F;

/** The calendar of a project or an account. Never changed: a new one is built when its days or off days change. */
export class WorkHours {
  /** By weekday, 0 being Sunday. */
  readonly days: readonly WorkDay[];
  readonly offDays: readonly string[];
  private readonly workedDays: WorkedUnits;
  private readonly workedSlots: WorkedUnits;
  private readonly longPauses: readonly Pause[];

  constructor(days?: readonly CalendarDay[] | null, offDays?: readonly string[] | null) {
    this.days = workWeek(days);
    this.offDays = offDays ?? [];
    const offDayNumbers = [...new Set(this.offDays.map(dayNumber))]
      .filter((day) => !Number.isNaN(day))
      .sort((a, b) => a - b);
    this.workedDays = workedDays(this.days, offDayNumbers);
    this.workedSlots = new WorkedSlots(this.days, offDayNumbers);
    this.longPauses = findLongPauses(offDayNumbers, this.workedDays);
  }

  isWorkingDay(day: MaybeDay) {
    return this.workedDay(day) !== null;
  }

  /** Worked quarter hours of the day. */
  getDayLength(day: MaybeDay) {
    return this.workedDay(day)?.workedSlotsCount ?? 0;
  }

  /** Mean over the worked weekdays, not rounded. */
  getAverageDayLength() {
    const worked = this.days.filter((day) => day.working);
    return worked.reduce((sum, day) => sum + day.workedSlotsCount, 0) / (worked.length || 1);
  }

  /** Offset of the first worked start; a day without work is open as a whole. */
  getOpenAt(day: MaybeDay, isAnytime?: Anytime) {
    return (isAnytime ? null : this.workedDay(day))?.slots[0] ?? 0;
  }

  /** Offset of the last worked end, up to 96. */
  getCloseAt(day: MaybeDay, isAnytime?: Anytime) {
    const lastSlot = (isAnytime ? null : this.workedDay(day))?.slots.at(-1);
    return lastSlot === undefined ? SLOTS_IN_DAY : lastSlot + 1;
  }

  /** Whether the unit that begins at the timeslot is worked. */
  isWorking(timeslot: MaybeTimeslot) {
    return this.isWorkedUnit(timeslot, 0);
  }

  /** Whether the unit that ends at the timeslot is worked. */
  isWorkingEnd(timeslot: MaybeTimeslot) {
    return this.isWorkedUnit(timeslot, -1);
  }

  /** Counts the worked units from the timeslot on: S_TO_F makes a finish of a start and a length. */
  getNthNextTimeslot<Given extends MaybeTimeslot>(
    timeslot: Given,
    count: number | null | undefined,
    mode: ShiftTimeslotMode,
    isAnytime: Anytime,
  ) {
    const units = wholeUnits(count);
    return this.search(timeslot, isAnytime, (worked, from) => {
      if (units === 0) return from;
      const nth = worked.before(from) + units - (mode === S_TO_S ? 0 : 1);
      return givesFinish(mode) ? worked.at(nth) + 1 : worked.at(nth);
    });
  }

  /** Counts the worked units before the timeslot: F_TO_S makes a start of a finish and a length. */
  getNthPreviousTimeslot<Given extends MaybeTimeslot>(
    timeslot: Given,
    count: number | null | undefined,
    mode: ShiftTimeslotMode,
    isAnytime: Anytime,
  ) {
    const units = wholeUnits(count);
    return this.search(timeslot, isAnytime, (worked, from) => {
      if (units === 0) return from;
      const nth = worked.before(from) - units - (mode === F_TO_F ? 1 : 0);
      return givesFinish(mode) ? worked.at(nth) + 1 : worked.at(nth);
    });
  }

  getNextTimeslot<Given extends MaybeTimeslot>(timeslot: Given, isAnytime: Anytime) {
    return this.getNthNextTimeslot(timeslot, 1, S_TO_S, isAnytime);
  }

  /** The timeslot if it is worked as a start, else the next worked start. */
  getCurrentOrNextWorkedTimeslot<Given extends MaybeTimeslot>(timeslot: Given, isAnytime: Anytime) {
    return this.getNthNextTimeslot(timeslot, 1, F_TO_S, isAnytime);
  }

  /** The timeslot if it is worked as a start, else the start of the last worked unit before it. */
  getCurrentOrPreviousWorkedTimeslot<Given extends MaybeTimeslot>(timeslot: Given, isAnytime: Anytime) {
    return this.search(timeslot, isAnytime, (worked, from) => worked.at(worked.before(from + 1) - 1));
  }

  /** The timeslot if it is worked as an end, else the last worked end before it. */
  getCurrentOrPreviousEndWorkedTimeslot<Given extends MaybeTimeslot>(timeslot: Given) {
    return this.getNthPreviousTimeslot(timeslot, 1, S_TO_F, false);
  }

  /** The units between two timeslots, in the unit of the first; negative when the second is earlier. */
  getDeltaBetweenTimeslots<A extends MaybeTimeslot, B extends MaybeTimeslot>(a: A, b: B, isAnytime: Anytime) {
    return this.getDeltaBetweenTimeslotsInTargetUnit(a, b, a?.unit ?? timeUnitsKeys.days, isAnytime);
  }

  /** A day counts when worked time of it lies between the two, however little. */
  getDeltaBetweenTimeslotsInTargetUnit<A extends MaybeTimeslot, B extends MaybeTimeslot>(
    a: A,
    b: B,
    unit: TimeUnitKey,
    isAnytime?: Anytime,
  ): IfGiven<A | B, number> {
    const from = instantOf(a);
    const to = instantOf(b);
    if (Number.isNaN(from) || Number.isNaN(to)) return null as IfGiven<A | B, number>;
    return from <= to
      ? this.countBetween(from, to, unit, isAnytime)
      : 0 - this.countBetween(to, from, unit, isAnytime);
  }

  private workedDay(day: MaybeDay) {
    const number = dayNumber(day);
    return isWorked(this.workedDays, number) ? this.days[weekdayOf(number)]! : null;
  }

  private workedUnits(unit: TimeUnitKey, isAnytime: Anytime) {
    if (isAnytime) return everyUnit;
    return unit === timeUnitsKeys.days ? this.workedDays : this.workedSlots;
  }

  private isWorkedUnit(timeslot: MaybeTimeslot, unitsAway: number) {
    const instant = instantOf(timeslot);
    if (!timeslot || Number.isNaN(instant)) return false;
    return isWorked(this.workedUnits(timeslot.unit, false), instant / unitSize(timeslot.unit) + unitsAway);
  }

  private countBetween(from: number, to: number, unit: TimeUnitKey, isAnytime: Anytime) {
    const slots = this.workedUnits(timeUnitsKeys.hours, isAnytime);
    const first = slots.before(from);
    const end = slots.before(to);
    if (unit !== timeUnitsKeys.days || first === end) return end - first;
    const days = this.workedUnits(unit, isAnytime);
    const firstDay = Math.floor(slots.at(first) / SLOTS_IN_DAY);
    const lastDay = Math.floor(slots.at(end - 1) / SLOTS_IN_DAY);
    return days.before(lastDay + 1) - days.before(firstDay);
  }

  private search<Given extends MaybeTimeslot>(
    timeslot: Given,
    isAnytime: Anytime,
    find: (worked: WorkedUnits, from: number) => number,
  ): IfGiven<Given, Timeslot> {
    const instant = instantOf(timeslot);
    if (!timeslot || Number.isNaN(instant)) return null as IfGiven<Given, Timeslot>;
    const { unit } = timeslot;
    const size = unitSize(unit);
    const canFind = isAnytime || this.days.some((day) => day.working);
    const found = canFind ? find(this.workedUnits(unit, isAnytime), instant / size) * size : instant;
    const givesUp =
      !isAnytime && givesUpBetween(this.longPauses, instant / SLOTS_IN_DAY, found / SLOTS_IN_DAY);
    return timeslotAt(givesUp ? instant : found, unit);
  }
}
