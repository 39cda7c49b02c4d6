import { path, value } from '@/data/manager/path';
import type { Id } from '@/data/model/server';
import { ACCOUNTS_URL, PROJECTS_URL } from './segments';

/** Where a request finds its task. */
export interface OfTask {
  projectId: Id;
  taskId: Id;
}

/** Beginnings of paths that many requests share. */
export const accountMemberPath = (accountId: Id, memberId: Id) =>
  path(ACCOUNTS_URL, value(accountId), 'members', value(memberId));

export const taskPath = (projectId: Id, taskId: Id) =>
  path(PROJECTS_URL, value(projectId), 'tasks', value(taskId));
