import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { getTaskTotals } from '@/data/rules/totals';
import { share } from '../share';
import { getProjectWorkHours } from './gantt';

/** Works out the sums of a task's timelogs, and nothing that follows from them: `settleTask` does that. */
export function updateTaskTimelogTotals(store: Store, taskId: Id) {
  const tasks = store.collections.get('tasks');
  const task = tasks.getEntity(taskId);
  if (!task) return;
  const timelogs = store.collections.get('taskTimelogs').getEntities(task.timelogsIds);
  const totals = getTaskTotals(task, timelogs, getProjectWorkHours(store, task.project));
  tasks.setEntity({ id: taskId, ...share(totals, ['timelog', 'timelogInHours']) });
}
