import type * as Server from '@/data/model/server';
import { type Buzz, instant, named, newId, type State, type Task, type User } from '../state';
import { pushBuzz } from './push';

type News = Partial<Buzz> & { buzzType: string; fromUser: Server.Id | null };

/** Tells users something. Nobody hears of what they did themselves. */
export const sendBuzz = (state: State, users: Iterable<Server.Id>, news: News) => {
  for (const id of new Set(users)) {
    const user = state.users.get(id);
    if (!user || id === news.fromUser) continue;
    const buzz: Buzz = {
      id: newId(state, 'buzz'),
      seen: false,
      createdAt: instant(state),
      title: '',
      description: '',
      project: null,
      tasklist: null,
      task: null,
      attachments: [],
      events: [],
      buzzChildren: [],
      errorEmail: null,
      ...news,
    };
    user.buzzes.unshift(buzz);
    pushBuzz(state, user, buzz);
  }
};

interface TaskNews {
  buzzType: string; // of the family that the event belongs to
  child?: Partial<Omit<Server.BuzzChild, 'id' | 'fromUser'>>;
  attachments?: Server.FileRef[];
  description?: string;
}

const HOUR = 3_600_000;

/** Tells users of an event on a task. Within the hour, events of one family gather in one unseen buzz. */
export const sendTaskBuzz = (state: State, user: User, users: Server.Id[], task: Task, news: TaskNews) => {
  const { buzzType, child, ...rest } = news;
  const step = {
    comment: null,
    member: null,
    action: null,
    tasklist: null,
    oldTasklist: null,
    otherTask: null,
    task: { ...named(task), unit: task.unit, length: task.length, start: task.start, finish: task.finish },
    buzzType,
    ...child,
    fromUser: user.id,
  };
  const isRecent = (buzz: Buzz) => state.now().getTime() - Date.parse(buzz.createdAt) < HOUR;
  for (const id of users) {
    const open = state.users
      .get(id)
      ?.buzzes.find(
        (buzz) =>
          child && !buzz.seen && buzz.buzzType === buzzType && buzz.task?.id === task.id && isRecent(buzz),
      );
    if (open && id !== user.id) {
      open.buzzChildren.push({ ...step, id: newId(state, 'buzz') });
      pushBuzz(state, state.users.get(id)!, open);
      continue;
    }
    sendBuzz(state, [id], {
      buzzType,
      fromUser: user.id,
      project: named(state.projects.get(task.project)!),
      tasklist: named(state.tasklists.get(task.tasklist)!),
      task: named(task),
      buzzChildren: child ? [{ ...step, id: newId(state, 'buzz') }] : [],
      ...rest,
    });
  }
};

/** The users on a task. */
export const usersOn = (state: State, task: Task): Server.Id[] =>
  task.members.flatMap(({ id }) => state.members.get(id)?.user ?? []);
