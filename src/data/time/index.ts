export * from './dates';
export type { DayLike } from './days';
export * from './planningModes';
export * from './timeblocks';
export {
  compareTimeslots,
  convertTimeslot,
  createTimeslot,
  type IfGiven,
  type MaybeTimeslot,
  SLOTS_IN_DAY,
  type Timeslot,
} from './timeslot';
export * from './units';
export * from './userWorkHours';
export * from './workHours';
export { type CalendarDay, toJsWeekday, WorkDay } from './workWeek';
