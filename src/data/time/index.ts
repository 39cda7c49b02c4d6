export * from './dates';
export * from './planningModes';
export * from './timeblocks';
export {
  compareTimeslots,
  convertTimeslot,
  createTimeslot,
  type MaybeTimeslot,
  SLOTS_IN_DAY,
  type Timeslot,
} from './timeslot';
export * from './units';
export * from './userWorkHours';
export * from './workHours';
export { toJsWeekday, WorkDay } from './workWeek';
