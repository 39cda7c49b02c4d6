import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';

/** Moves a task between the open and the completed ones of its list when it reaches or leaves 100. */
export function manageTaskCompletion(
  _collections: Store['collections'],
  _taskId: Task['id'],
  _projectId: Task['project'],
  _oldCompletion: number | null | undefined,
  _newCompletion: number,
): void {
  throw new Error('Not built yet');
}
