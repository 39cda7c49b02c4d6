import type * as Server from '@/data/model/server';
import { compareTimeslots, createTimeslot, SLOTS_IN_DAY } from '@/data/time';
import { weekdayOf } from '../calendarDays';
import type { Text } from '../http/texts';
import { isMine } from '../rights';
import type { Project, State, Task, User } from '../state';

/** What a widget looks at: a task, its project and the day on which it is asked. */
export interface Candidate {
  state: State;
  user: User;
  project: Project;
  task: Task;
  today: Server.Day;
}

interface Kind {
  name: Text;
  holds: (candidate: Candidate) => boolean;
  isOwn: boolean; // in the personal dashboard, only the user's own tasks count
}

const after = (day: Server.Day, days: number) => createTimeslot(day, days * SLOTS_IN_DAY, 'd');

/** Whether a task has to do with the days from one to another, which no longer belongs to them. */
const touches = ({ start, finish }: Task, from: Server.Timeslot, to: Server.Timeslot) =>
  (start !== null || finish !== null) &&
  (start === null ? compareTimeslots(finish, to) <= 0 : compareTimeslots(start, to) < 0) &&
  (finish === null ? compareTimeslots(start, from) >= 0 : compareTimeslots(finish, from) > 0);

const monday = (day: Server.Day) => after(day, -weekdayOf(day));

const waitsForOthers = ({ state, user, project, task }: Candidate) =>
  project.links.some(({ taskFrom, taskTo }) => {
    const before = taskTo === task.id && state.tasks.get(taskFrom)!;
    return before && before.completion < 100 && before.members.length > 0 && !isMine(user, before);
  });

export const kinds: Record<string, Kind> = {
  today: {
    name: { en: 'Today', fr: "Aujourd'hui" },
    isOwn: true,
    holds: ({ task, today }) => touches(task, after(today, 0), after(today, 1)),
  },
  late: {
    name: { en: 'Late', fr: 'En retard' },
    isOwn: true,
    holds: ({ task, today }) => task.finish !== null && compareTimeslots(task.finish, after(today, 0)) <= 0,
  },
  thisWeek: {
    name: { en: 'This week', fr: 'Cette semaine' },
    isOwn: true,
    holds: ({ task, today }) => {
      const start = monday(today);
      return touches(task, start, after(start.date, 7));
    },
  },
  important: {
    name: { en: 'Important', fr: 'Importantes' },
    isOwn: true,
    holds: ({ task }) => task.isImportant,
  },
  toPlan: {
    name: { en: 'To plan', fr: 'À planifier' },
    isOwn: false,
    holds: ({ task }) => task.start === null && task.finish === null,
  },
  waitingForOthers: {
    name: { en: 'Waiting for others', fr: "En attente d'autres" },
    isOwn: true,
    holds: waitsForOthers,
  },
  givenToOthers: {
    name: { en: 'Given to others', fr: "Confiées à d'autres" },
    isOwn: false,
    holds: ({ user, task }) => task.createdBy === user.id && task.members.length > 0 && !isMine(user, task),
  },
  myActions: {
    name: { en: 'My actions', fr: 'Mes actions' },
    isOwn: false,
    holds: ({ user, task }) => task.actions.some(({ done, member }) => !done && member === user.member),
  },
};
