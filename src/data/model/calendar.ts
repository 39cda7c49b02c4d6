import type { WorkHours } from '../time';
import type * as Server from './server';

/** A worked block of a weekday, in quarter hours. */
export interface WorkedBlock {
  id: string;
  offset: number;
  length: number;
}
export interface CalendarDay extends Server.CalendarDay {
  timeblocks: WorkedBlock[];
  /** As `Date` numbers them: 0 is Sunday, while `weekday` 0 is Monday. */
  jsWeekday: number;
  isWorked: boolean;
}
export interface Calendar extends Server.Calendar {
  days: CalendarDay[];
}
/** The calendar of an account or a project; those of people keep their working hours beside it. */
export interface WorkCalendar extends Calendar {
  workHours: WorkHours;
}
