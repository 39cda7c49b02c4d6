import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';

/** Stores a task whose planning changed and carries the change on to its timelogs, neighbours and bounds. */
export function updateGanttTaskScheduling(
  _store: Store,
  _projectId: Task['id'],
  _old: Task,
  _changed: Task,
): void {
  throw new Error('Not built yet');
}
