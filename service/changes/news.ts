import type * as Server from '@/data/model/server';
import { instant, type State, type Task, type User } from '../state';

const stamps = {
  completion: 'lastModifiedCompletion',
  comments: 'lastModifiedComments',
  attachments: 'lastModifiedAttachments',
  actions: 'lastModifiedActions',
  timelogs: 'lastModifiedTimelog',
} as const;

/** A section of a task has changed, which is no news to the user who did it. */
export const markChanged = (state: State, user: User, task: Task, section: Server.Section) => {
  const now = instant(state);
  task.lastModified = now;
  if (section !== 'timeslots') task[stamps[section]] = now;
  task.lastSeen[user.id] = { ...task.lastSeen[user.id], [section]: now };
};
