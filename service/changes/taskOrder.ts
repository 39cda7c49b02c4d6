import type * as Server from '@/data/model/server';
import type { State, Task, Tasklist } from '../state';
import { takeOut } from './items';

/** How many important tasks stand on top of a list. */
export const importantCount = (state: State, tasklist: Tasklist): number => {
  const first = tasklist.open.findIndex((id) => !state.tasks.get(id)!.isImportant);
  return first < 0 ? tasklist.open.length : first;
};

const between = (value: number, lowest: number, highest: number) =>
  Math.min(Math.max(value, lowest), highest);

/**
 * Puts a task into a list, taking it out of where it was. Positions count through the important open tasks, the
 * other open ones and the completed ones, and a task stays among its own kind. Without a position an open task
 * goes right behind the important ones, a completed one before the others.
 */
export const placeTask = (state: State, task: Task, tasklist: Tasklist, position?: number) => {
  const old = state.tasklists.get(task.tasklist);
  if (old) {
    takeOut(old.open, task.id);
    takeOut(old.completed, task.id);
  }
  if (old !== tasklist) {
    if (old) takeOut(old.gantt, task.id);
    task.tasklist = tasklist.id;
  }
  if (!tasklist.gantt.includes(task.id)) tasklist.gantt.push(task.id);

  const { open, completed } = tasklist;
  const important = importantCount(state, tasklist);
  if (task.completion === 100) {
    completed.splice(between((position ?? 0) - open.length, 0, completed.length), 0, task.id);
  } else if (task.isImportant) {
    open.splice(between(position ?? important, 0, important), 0, task.id);
  } else {
    open.splice(between(position ?? important, important, open.length), 0, task.id);
  }
};

/** Moves an id to a place of the list that holds it. */
export const moveTo = (list: Server.Id[], id: Server.Id, position: number) => {
  takeOut(list, id);
  list.splice(position, 0, id);
};
