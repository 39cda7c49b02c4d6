import type { Interval } from 'date-fns';
import { addQuarters } from 'date-fns/addQuarters';
import { eachYearOfInterval } from 'date-fns/eachYearOfInterval';
import { subQuarters } from 'date-fns/subQuarters';

const JULY = 6;

const firstMonth = (date: Date) => (date.getMonth() < JULY ? 0 : JULY);

export const startOfSemester = (date: Date) => new Date(date.getFullYear(), firstMonth(date), 1);

/** Midnight of the last day. */
export const endOfSemester = (date: Date) => new Date(date.getFullYear(), firstMonth(date) + 6, 0);

export const isSameSemester = (a: Date, b: Date) =>
  startOfSemester(a).getTime() === startOfSemester(b).getTime();

/** Both halves of each year that the interval touches. */
export const eachSemesterOfInterval = (interval: Interval) =>
  eachYearOfInterval(interval).flatMap((year) => [year, new Date(year.getFullYear(), JULY, 1)]);

export const addSemesters = (date: Date, count: number) => addQuarters(date, 2 * count);
export const subSemesters = (date: Date, count: number) => subQuarters(date, 2 * count);
