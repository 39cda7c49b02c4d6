import { dayNumber, dayText } from './days';
import { type TimeUnitKey, timeUnitsKeys } from './units';

/** Quarter hours of a day, also of those on which the clocks change. */
export const SLOTS_IN_DAY = 96;

/** An instant on the local calendar. The offset counts quarter hours from midnight; in days it is 0. */
export interface Timeslot {
  date: string;
  offset: number;
  unit: TimeUnitKey;
}
export type MaybeTimeslot = Timeslot | null | undefined;

/** What comes of something that may be missing: null when it is. */
export type IfGiven<Given, Result> =
  Result | ([Extract<Given, null | undefined>] extends [never] ? never : null);

/** Quarter hours in one unit. */
export const unitSize = (unit: TimeUnitKey) => (unit === timeUnitsKeys.days ? SLOTS_IN_DAY : 1);

/** The quarter hours between day 0 and the timeslot; NaN when it is missing. */
export function instantOf(timeslot: MaybeTimeslot) {
  if (!timeslot) return Number.NaN;
  const size = unitSize(timeslot.unit);
  return Math.floor((dayNumber(timeslot.date) * SLOTS_IN_DAY + timeslot.offset) / size) * size;
}

export function timeslotAt(instant: number, unit: TimeUnitKey): Timeslot {
  const day = Math.floor(instant / SLOTS_IN_DAY);
  return { date: dayText(day), offset: instant - day * SLOTS_IN_DAY, unit };
}

/** The way to put an offset into a timeslot: 96, as closing hours and hour pickers give it, is the next day's 0. */
export const createTimeslot = (date: string, offset: number, unit: TimeUnitKey) =>
  timeslotAt(instantOf({ date, offset, unit }), unit);

/** By instant, across units. A missing bound binds nothing, so it equals everything. */
export const compareTimeslots = (a: MaybeTimeslot, b: MaybeTimeslot) =>
  Math.sign(instantOf(a) - instantOf(b)) || 0;

export function convertTimeslot<Given extends MaybeTimeslot>(conversion: {
  timeslot: Given;
  targetUnit: TimeUnitKey;
  /** Inside a day, days take the start of the next day instead of that day's own. */
  roundToNext?: boolean;
}): IfGiven<Given, Timeslot> {
  const { timeslot, targetUnit, roundToNext } = conversion;
  const instant = instantOf(timeslot);
  if (Number.isNaN(instant)) return null as IfGiven<Given, Timeslot>;
  const size = unitSize(targetUnit);
  const units = roundToNext ? Math.ceil(instant / size) : Math.floor(instant / size);
  return timeslotAt(units * size, targetUnit);
}
