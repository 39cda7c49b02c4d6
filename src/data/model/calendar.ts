import { toJsWeekday, WorkHours } from '../time';
import type * as Server from './server';

/** A worked block of a weekday, in quarter hours. */
interface WorkedBlock {
  id: string;
  offset: number;
  length: number;
}
interface CalendarDay extends Server.CalendarDay {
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

export const prepareCalendarDays = (days: readonly Server.CalendarDay[]): CalendarDay[] =>
  days.map((day) => ({
    ...day,
    timeblocks: day.timeblocks.map((block) => ({
      id: `${day.weekday}_${block.offset}_${block.length}`,
      ...block,
    })),
    jsWeekday: toJsWeekday(day.weekday),
    isWorked: day.timeblocks.length > 0,
  }));

type OffDays = readonly Server.Day[] | null | undefined;

/** Accounts and projects are written all the time, their calendars hardly ever: a prepared one is kept as it is. */
const offDaysOfPrepared = new WeakMap<Server.Calendar, OffDays>();

function prepareCalendar(calendar: Server.Calendar, offDays: OffDays): WorkCalendar {
  if (offDaysOfPrepared.has(calendar) && offDaysOfPrepared.get(calendar) === offDays) {
    return calendar as WorkCalendar;
  }
  const days = prepareCalendarDays(calendar.days);
  const prepared = { ...calendar, days, workHours: new WorkHours(days, offDays) };
  offDaysOfPrepared.set(prepared, offDays);
  return prepared;
}

/** A copy whose calendar, if it has one, knows its working hours. */
export const withWorkHours = <Entity extends { calendar?: Server.Calendar | null; offDays?: OffDays }>(
  entity: Entity,
) =>
  entity.calendar ? { ...entity, calendar: prepareCalendar(entity.calendar, entity.offDays) } : { ...entity };
