import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { computeTaskBoundariesFromTimelog } from '@/data/rules/timelogBounds';
import { getProjectWorkHours } from '@/data/store/tasks/gantt';
import { timeUnitsKeys } from '@/data/time';
import type { TimelogBounds } from './planningChecks';

/** Picking an hour plans the task in hours, so the bounds that it has in days don't count. */
export const getBoundsInHours = selector(({ store, param }: { store: Store; param: { taskId?: Id } }) => {
  const task = store.collections.get('tasks').getEntity(param.taskId);
  const workHours = task && getProjectWorkHours(store, task.project);
  if (!task || !workHours) return { bounds: {} as TimelogBounds };
  const timelogs = store.collections.get('taskTimelogs').getEntities(task.timelogsIds);
  const inHours = { ...task, unit: timeUnitsKeys.hours };
  return { bounds: computeTaskBoundariesFromTimelog(inHours, timelogs, workHours).computedTask.gantt };
});
