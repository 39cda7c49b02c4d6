import type { TaskGantt } from '@/data/model';
import type { Day, Id } from '@/data/model/server';
import type { AgendaTask, AgendaTimelog } from '@/data/store/accounts/agenda';
import type { Days } from '@/data/store/accounts/memberTimelogs';
import {
  type OffTimeblock,
  SLOTS_IN_DAY,
  type Timeslot,
  timeUnitsKeys,
  type UserWorkHours,
  type WorkHours,
} from '@/data/time';
import { getDuration, type Measurable, type TimelogField } from '@/ui/timelogs/durations';
import { addDays, listDays } from './months';

const { days, hours } = timeUnitsKeys;

type Hours = Pick<
  AgendaTimelog,
  'startOffset' | 'finishOffset' | 'achievedStartOffset' | 'achievedFinishOffset'
>;

export interface EntryProject {
  workHours: WorkHours;
  /** Missing for a project that is not in the user's side bar. */
  item?: { color: string; projectName: string; projectIsPro: boolean | null };
}

/** No more than rows show, so that other news of a task leave its days as they are. */
interface EntryTask extends Pick<AgendaTask, 'id' | 'project' | 'name' | 'isAnytime'> {
  gantt: Pick<TaskGantt, 'start' | 'finish'>;
}

interface Entry extends Measurable {
  /** Begins with the day. */
  key: string;
  day: Day;
  timeDuration: number;
}

/** A timelog, or a day of a task on which there is none. */
export interface TaskEntry extends Entry, Hours {
  isOff?: false;
  task: EntryTask;
  project: EntryProject;
}

export interface OffEntry extends Entry, Omit<OffTimeblock, 'id'> {
  isOff: true;
  offTimeblockId: Id;
  dayLength: number;
}

export type AgendaEntry = TaskEntry | OffEntry;

interface Agenda {
  tasks: readonly AgendaTask[];
  /** Those of which the working hours are known, by id. */
  projects: ReadonlyMap<Id, EntryProject>;
  memberWorkHours?: UserWorkHours;
  displayAssignedTasks: boolean;
  timelogField: TimelogField;
  /** No day depends on another, so any stretch of them can be worked out alone. */
  window: Days;
}

const lastDayOf = (finish: Timeslot, unit: Timeslot['unit']) =>
  unit === days ? addDays(finish.date, -1) : finish.date;

const daysWithin = ({ start, finish }: Days, first: Day, last: Day) =>
  listDays({ start: first > start ? first : start, finish: last < finish ? last : finish });

function getPlannedDays({ gantt: { start, finish }, unit }: AgendaTask, window: Days) {
  const last = finish ? lastDayOf(finish, unit ?? days) : start?.date;
  return last ? daysWithin(window, start?.date ?? last, last) : [];
}

/** Whether a task may have an entry on some of these days. */
export function touches({ gantt, timelogs }: AgendaTask, { start, finish }: Days) {
  const [first, last] = [gantt.start ?? gantt.finish, gantt.finish ?? gantt.start];
  if (first && last && first.date <= addDays(finish, 1) && last.date >= start) return true;
  return timelogs.some(({ periodDate }) => start <= periodDate && periodDate <= finish);
}

const measure = (timelog: AgendaTimelog, field: TimelogField) => ({
  estimated: timelog.estimated,
  achieved: timelog.achieved,
  unit: timelog.unit,
  dayLength: timelog.dayLength,
  startOffset: timelog.startOffset,
  finishOffset: timelog.finishOffset,
  achievedStartOffset: timelog.achievedStartOffset,
  achievedFinishOffset: timelog.achievedFinishOffset,
  timeDuration: getDuration(timelog, field),
});

const addUp = (one: TaskEntry, other: TaskEntry): TaskEntry => ({
  ...one,
  unit: hours,
  dayLength: one.dayLength ?? other.dayLength,
  estimated: getDuration(one, 'PLANNED') + getDuration(other, 'PLANNED'),
  achieved: getDuration(one, 'ACHIEVED') + getDuration(other, 'ACHIEVED'),
  timeDuration: one.timeDuration + other.timeDuration,
});

function getTaskEntries(given: AgendaTask, agenda: Agenda): TaskEntry[] {
  const { projects, timelogField, displayAssignedTasks, window } = agenda;
  const { id, name, isAnytime, gantt, timelogs } = given;
  const project = projects.get(given.project);
  if (!project) return [];
  const task = {
    id,
    name,
    isAnytime,
    project: given.project,
    gantt: { start: gantt.start, finish: gantt.finish },
  };

  const logged = timelogs
    .filter(({ periodDate }) => window.start <= periodDate && periodDate <= window.finish)
    .filter((timelog) => getDuration(timelog, timelogField) > 0)
    .map((timelog) => ({
      key: `${timelog.periodDate}-timelog-${timelog.id}`,
      day: timelog.periodDate,
      task,
      project,
      ...measure(timelog, timelogField),
    }));
  if (!displayAssignedTasks) return logged;

  const covered = new Set(logged.map(({ day }) => day));
  const planned = getPlannedDays(given, window)
    .filter((day) => !covered.has(day) && (isAnytime || project.workHours.isWorkingDay(day)))
    .map((day) => ({ key: `${day}-task-${id}`, day, task, project, timeDuration: 0 }));
  return [...logged, ...planned];
}

/** All that the user may not open shares one entry a day. */
function joinNameless(entries: readonly TaskEntry[]) {
  const joined: TaskEntry[] = [];
  const places = new Map<Day, number>();
  for (const entry of entries) {
    const place = entry.task.name ? undefined : places.get(entry.day);
    if (place === undefined) {
      if (!entry.task.name) places.set(entry.day, joined.length);
      joined.push(entry);
    } else if (entry.timeDuration > 0) {
      joined[place] = addUp(joined[place]!, entry);
    }
  }
  return joined;
}

const getOffEntries = (workHours: UserWorkHours, window: Days) =>
  workHours.offTimeblocks.flatMap(({ id, ...period }) => {
    const { start, finish } = period;
    return daysWithin(window, start.date, lastDayOf(finish, finish.unit)).map((day): OffEntry => {
      const from = day === start.date ? start.offset : 0;
      const to = day === finish.date ? finish.offset : SLOTS_IN_DAY;
      const dayLength = workHours.getNbOfWorkedSlots(day, 'd');
      return {
        ...period,
        key: `${day}-offday-${id}`,
        day,
        isOff: true,
        offTimeblockId: id,
        dayLength,
        timeDuration: Math.min(to - from, dayLength),
      };
    });
  });

/** What takes up a member's days: task by task, then the time off. */
export const getCalendarTimelogs = (agenda: Agenda): AgendaEntry[] => [
  ...joinNameless(agenda.tasks.flatMap((task) => getTaskEntries(task, agenda))),
  ...(agenda.memberWorkHours ? getOffEntries(agenda.memberWorkHours, agenda.window) : []),
];
