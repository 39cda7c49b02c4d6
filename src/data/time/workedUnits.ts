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

/** Counts what the days hold when a week repeats without its off days. Weeks are multiplied, never walked. */
function repeatWeek(heldByWeekday: readonly number[], offDays: readonly number[]) {
  const heldBefore = [0];
  for (const held of heldByWeekday) heldBefore.push(heldBefore.at(-1)! + held);
  const heldByWeek = heldBefore[7]!;
  const withOffDays = (day: number) => weekOf(day) * heldByWeek + heldBefore[weekdayOf(day)]!;

  const lostBefore = [0];
  for (const day of offDays) lostBefore.push(lostBefore.at(-1)! + heldByWeekday[weekdayOf(day)]!);

  return {
    before: (day: number) =>
      withOffDays(day) - lostBefore[countLeading(offDays.length, (index) => offDays[index]! < day)]!,

    /** The day that holds the nth unit. */
    dayOf(nth: number) {
      const passedOffDays = countLeading(
        offDays.length,
        (index) => withOffDays(offDays[index]!) - lostBefore[index]! <= nth,
      );
      const position = nth + lostBefore[passedOffDays]!;
      const week = Math.floor(position / heldByWeek);
      const inWeek = position - week * heldByWeek;
      return dayOfWeek(
        week,
        countLeading(7, (weekday) => heldBefore[weekday + 1]! <= inWeek),
      );
    },
  };
}

/** `offDays` in order, each once. */
export function workedDays(week: readonly WorkDay[], offDays: readonly number[]): WorkedUnits {
  const { before, dayOf } = repeatWeek(
    week.map((day) => (day.working ? 1 : 0)),
    offDays,
  );
  return { before, at: dayOf };
}

export function workedSlots(week: readonly WorkDay[], offDays: readonly number[]): WorkedUnits {
  const { before, dayOf } = repeatWeek(
    week.map((day) => day.workedSlotsCount),
    offDays,
  );
  return {
    before(slot) {
      const day = Math.floor(slot / SLOTS_IN_DAY);
      const beforeDay = before(day);
      if (before(day + 1) === beforeDay) return beforeDay;
      return beforeDay + week[weekdayOf(day)]!.slotsBefore[slot - day * SLOTS_IN_DAY]!;
    },
    at(nth) {
      const day = dayOf(nth);
      return day * SLOTS_IN_DAY + week[weekdayOf(day)]!.slots[nth - before(day)]!;
    },
  };
}
