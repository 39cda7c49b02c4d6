import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { restoreLinks } from '@/data/rules/restoreLinks';
import { initAnchors, initGanttLinks, readPlan, setSingleGanttTasks } from '../tasks/gantt';
import { storeMoves } from '../tasks/moves';
import { updateTaskTimelogTotals } from '../tasks/totals';

/** After a change of its working time: the schedules, bounds and totals of all tasks of a project. */
export function refreshProjectGantt(store: Store, projectId: Id) {
  const { collections } = store;
  const { calendar, ganttTasksIds, linksIds } = collections.get('projects').getEntity(projectId) ?? {};
  if (!calendar || !ganttTasksIds || !linksIds) return;
  const { workHours } = calendar;
  setSingleGanttTasks(store, projectId, collections.get('tasks').getEntities(ganttTasksIds));
  initGanttLinks(store, collections.get('links').getEntities(linksIds));
  storeMoves(store, workHours, restoreLinks(readPlan(store, workHours, ganttTasksIds)));
  initAnchors(store, projectId, ganttTasksIds);
  for (const taskId of ganttTasksIds) updateTaskTimelogTotals(store, taskId);
}
