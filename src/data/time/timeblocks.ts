/*
 * Gives the two ends of a timeblock as plain timeslots: the start by conversion, the finish by
 * counting its length through a calendar.
 */
import { convertTimeslot, type IfGiven, type Timeslot } from './timeslot';
import { type Anytime, SHIFT_TIMESLOT_MODE, WorkHours } from './workHours';

/** A timeslot and how many of its units follow from there. */
export interface Timeblock extends Timeslot {
  length?: number | null;
}
type MaybeTimeblock = Timeblock | null | undefined;

/**
 * Built once and shared by the calls that come without a calendar.
 */
const defaultCalendar = new WorkHours();

/**
 * Converting to the block's own unit leaves the length out and turns an offset of 96 into the next
 * day's 0.
 */
export const getStartFromTimeblock = <Given extends MaybeTimeblock>(timeblock: Given) =>
  convertTimeslot({ timeslot: timeblock, targetUnit: timeblock?.unit ?? 'd' });

export const getFinishFromTimeblock = <Given extends MaybeTimeblock>(
  timeblock: Given,
  calendar: WorkHours | null | undefined,
  isAnytime: Anytime,
): IfGiven<Given, Timeslot> =>
  (calendar ?? defaultCalendar).getNthNextTimeslot(
    timeblock,
    timeblock?.length,
    SHIFT_TIMESLOT_MODE.S_TO_F,
    isAnytime,
  );
