import { dayNumber, weekdayOf } from '@/data/time/days';
import { isWeekend } from './monthWeeks';

/** What the calendar of a date picker shows. */
export interface Marks {
  date?: Date | null;
  /** The first and the last day that can be picked, as "yyyy-MM-dd". */
  minDate?: string | null;
  maxDate?: string | null;
  /** Greys Saturdays and Sundays, which can be picked all the same. */
  highlighteWeekend?: boolean;
  /** Draws a bar from `startDate` to `endDate`. */
  markedPeriod?: boolean;
  startDate?: Date | null;
  endDate?: Date | null;
}

const getBar = (day: number, { markedPeriod, startDate, endDate }: Marks) => {
  if (!markedPeriod || !startDate || !endDate) return undefined;
  const [start, end] = [dayNumber(startDate), dayNumber(endDate)];
  const bar = { startingDay: day === start, endingDay: day === end };
  return bar.startingDay || bar.endingDay || (start < day && day < end) ? bar : undefined;
};

export const getDayMark = (dateString: string, marks: Marks) => {
  const day = dayNumber(dateString);
  const isOutOfRange = day < dayNumber(marks.minDate) || day > dayNumber(marks.maxDate);
  const isSelected = day === dayNumber(marks.date);
  return {
    isSelected,
    isPickable: !isOutOfRange && !isSelected,
    isGreyed: isOutOfRange || (!!marks.highlighteWeekend && isWeekend(weekdayOf(day))),
    bar: getBar(day, marks),
  };
};

export type DayMark = ReturnType<typeof getDayMark>;
