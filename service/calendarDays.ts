import type * as Server from '@/data/model/server';

const DAY_IN_MS = 86_400_000;

export const shiftDay = (day: Server.Day, days: number): Server.Day =>
  new Date(Date.parse(day) + days * DAY_IN_MS).toISOString().slice(0, 10);

export const daysBetween = (start: Server.Day, finish: Server.Day) =>
  (Date.parse(finish) - Date.parse(start)) / DAY_IN_MS;

/** Weeks begin on Monday. */
export const weekdayOf = (day: Server.Day) => ((new Date(day).getUTCDay() + 6) % 7) as Server.Weekday;

/** A finish is exclusive: what is due by the end of a day ends at the start of the next one. */
export const lastDayOf = ({ date, offset }: Server.Timeslot): Server.Day =>
  offset > 0 ? date : shiftDay(date, -1);
