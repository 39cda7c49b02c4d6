import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { getTaskWithRelatedEntities, type TaskWithRelatedEntities } from '@/data/store/tasks/tasks';

export type ShownTask = TaskWithRelatedEntities;

/** What one row shows of its task. */
export const getRowTask = selector(({ store, param: taskId }: { store: Store; param: Id }) => {
  const task = store.collections.get('tasks').getEntity(taskId);
  return { task: task && getTaskWithRelatedEntities(store, task) };
});
