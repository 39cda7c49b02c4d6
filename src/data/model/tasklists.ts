import { defineCollection } from './collection';
import type * as Server from './server';

export interface Tasklist extends Omit<Server.Tasklist, 'tasks' | 'icon'> {
  icon: string;
  /** The open tasks in list order. */
  tasksIds?: Server.Id[];
  /** The completed tasks that are loaded, the latest first. */
  completedTasksIds?: Server.Id[];
  ganttWhatTasksIds?: Server.Id[];
}

export const tasklistsDef = defineCollection<Tasklist, { tasks: unknown; icon: string | null }>()({
  key: 'tasklists',
  idKey: 'id',
});
