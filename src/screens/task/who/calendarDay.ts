import type { Project, Task } from '@/data/model';
import type { Day } from '@/data/model/server';
import { getEndDate, getStartDate } from '@/data/rules/taskDates';
import { getDateObjFromDateString, type UserWorkHours } from '@/data/time';
import { dayNumber, weekdayOf } from '@/data/time/days';
import { isWeekend } from '@/ui/pickers/monthWeeks';
import { getDayDuration, type Measurable } from '@/ui/timelogs/durations';

interface Calendar {
  project: Pick<Project, 'isPro'> & { calendar: Pick<Project['calendar'], 'workHours'> };
  task: { gantt: Pick<Task['gantt'], 'start' | 'finish'> };
  /** The member's, of all projects. */
  timelogs: readonly (Measurable & { date: Date })[];
  memberWorkHours: UserWorkHours;
}

/** What somebody who plans a member's time wants to know of a day. Durations count quarter hours. */
export function describeDay(day: Day, { project, task, timelogs, memberWorkHours }: Calendar) {
  const number = dayNumber(day);
  const first = dayNumber(getStartDate(task));
  const last = dayNumber(getEndDate(task));
  const planned = getDayDuration(timelogs, getDateObjFromDateString(day)!, 'PLANNED');
  return {
    isOff: project.isPro ? !project.calendar.workHours.isWorkingDay(day) : isWeekend(weekdayOf(number)),
    isFirstOfTask: number === first,
    isLastOfTask: number === last,
    isInTask: number === first || number === last || (first < number && number < last),
    planned: planned + memberWorkHours.getNbOfOffSlots(day, 'd'),
    worked: memberWorkHours.getNbOfWorkedSlots(day, 'd'),
  };
}

export type CalendarDay = ReturnType<typeof describeDay>;
