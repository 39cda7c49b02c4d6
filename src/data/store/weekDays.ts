import type { Calendar, CalendarDay } from '@/data/model/server';

export interface WeekDayChange {
  weekday: CalendarDay['weekday'];
  newTimeblocks: CalendarDay['timeblocks'];
}

export const changedDay = ({ weekday, newTimeblocks }: WeekDayChange): CalendarDay => ({
  weekday,
  timeblocks: newTimeblocks,
});

/** The calendar of an account, a project or a person with other hours on one weekday. */
export const withWeekDay = <Known extends Pick<Calendar, 'days'>>(
  calendar: Known,
  changed: CalendarDay,
): Known => ({
  ...calendar,
  days: calendar.days.map((day) => (day.weekday === changed.weekday ? changed : day)),
});
