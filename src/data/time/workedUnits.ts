import { dayOfWeek, weekdayOf, weekOf } from './days';
import { SLOTS_IN_DAY } from './timeslot';
import type { WorkDay } from './workWeek';

/**
 * Worked time as a row of units, days or quarter hours, numbered like all units since day 0. Every question
 * about a calendar comes down to these two: how many worked units lie before one, and which is the nth (from 0).
 */
export interface WorkedUnits {
  before(unit: number): number;
  at(nth: number): number;
}

export const everyUnit: WorkedUnits = { before: (unit) => unit, at: (nth) => nth };

export const isWorked = (units: WorkedUnits, unit: number) => units.before(unit + 1) > units.before(unit);

/** How many leading indexes pass a test that none passes after the first failure. */
function countLeading(length: number, passes: (index: number) => boolean) {
  let low = 0;
  let high = length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (passes(middle)) low = middle + 1;
    else high = middle;
  }
  return low;
}

function runningSums(amounts: readonly number[]) {
  const sums = [0];
  for (const amount of amounts) sums.push(sums.at(-1)! + amount);
  return sums;
}

/** Units on the days of a repeating week, without its off days. Weeks are multiplied, never walked. */
class RepeatedWeek {
  private readonly offDays: readonly number[];
  private readonly beforeWeekday: readonly number[];
  private readonly lostBeforeOffDay: readonly number[];

  constructor(unitsByWeekday: readonly number[], offDays: readonly number[]) {
    this.offDays = offDays;
    this.beforeWeekday = runningSums(unitsByWeekday);
    this.lostBeforeOffDay = runningSums(offDays.map((day) => unitsByWeekday[weekdayOf(day)]!));
  }

  before(day: number) {
    const passed = countLeading(this.offDays.length, (index) => this.offDays[index]! < day);
    return this.beforeWithOffDays(day) - this.lostBeforeOffDay[passed]!;
  }

  /** The day that holds the nth unit. */
  at(nth: number) {
    const passed = countLeading(
      this.offDays.length,
      (index) => this.beforeWithOffDays(this.offDays[index]!) - this.lostBeforeOffDay[index]! <= nth,
    );
    const nthWithOffDays = nth + this.lostBeforeOffDay[passed]!;
    const week = Math.floor(nthWithOffDays / this.beforeWeekday[7]!);
    const nthInWeek = nthWithOffDays - week * this.beforeWeekday[7]!;
    return dayOfWeek(
      week,
      countLeading(7, (weekday) => this.beforeWeekday[weekday + 1]! <= nthInWeek),
    );
  }

  private beforeWithOffDays(day: number) {
    return weekOf(day) * this.beforeWeekday[7]! + this.beforeWeekday[weekdayOf(day)]!;
  }
}

/** Off days come in order, each once. */
export const workedDays = (week: readonly WorkDay[], offDays: readonly number[]): WorkedUnits =>
  new RepeatedWeek(
    week.map((day) => (day.working ? 1 : 0)),
    offDays,
  );

export class WorkedSlots implements WorkedUnits {
  private readonly week: readonly WorkDay[];
  private readonly days: RepeatedWeek;

  constructor(week: readonly WorkDay[], offDays: readonly number[]) {
    this.week = week;
    this.days = new RepeatedWeek(
      week.map((day) => day.workedSlotsCount),
      offDays,
    );
  }

  before(slot: number) {
    const day = Math.floor(slot / SLOTS_IN_DAY);
    const beforeDay = this.days.before(day);
    if (!isWorked(this.days, day)) return beforeDay;
    return beforeDay + this.week[weekdayOf(day)]!.slotsBefore[slot - day * SLOTS_IN_DAY]!;
  }

  at(nth: number) {
    const day = this.days.at(nth);
    return day * SLOTS_IN_DAY + this.week[weekdayOf(day)]!.slots[nth - this.days.before(day)]!;
  }
}
