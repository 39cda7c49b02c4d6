import type { Store } from '@/data/manager/storeTypes';
import type { EntityWrite, Task } from '@/data/model';
import type { Id } from '@/data/model/server';
import { cascade } from '@/data/rules';
import { getProjectWorkHours, getTreeNodesFromTask, initAnchors, readPlan } from './gantt';
import { storeMoves } from './moves';

/** A task planned at any time keeps no lags in worked time. */
function unfreezeLinks(store: Store, projectId: Id, taskId: Id) {
  const links = store.collections.get('links');
  const ofProject = links.getEntities(store.collections.get('projects').getEntity(projectId)?.linksIds);
  links.setEntities(
    ofProject
      .filter(({ taskFrom, taskTo }) => taskFrom === taskId || taskTo === taskId)
      .map(({ id }) => ({ id, frozenLength: null, frozenUnit: null })),
  );
}

/** Stores a task whose planning changed and carries the change on to its timelogs, neighbours and bounds. */
export function updateGanttTaskScheduling(store: Store, projectId: Id, old: Task, changed: Task) {
  if (!old.isAnytime && changed.isAnytime) unfreezeLinks(store, projectId, changed.id);
  const workHours = getProjectWorkHours(store, projectId);
  if (!workHours) return;
  const connected = getTreeNodesFromTask(store, changed);
  storeMoves(store, workHours, cascade(readPlan(store, workHours, connected), changed));
  initAnchors(store, projectId, connected);
}

/** Stores a change of a task. What touches its place in time is carried on to its neighbours. */
export function updateTaskEntity(store: Store, projectId: Id, update: EntityWrite<'tasks'>) {
  const tasks = store.collections.get('tasks');
  const previous = tasks.getEntity(update.id);
  tasks.setEntity(update);
  const stored = tasks.getEntity(update.id);
  if (!previous || !stored?.gantt || !('isAnytime' in update || 'isAnchor' in update)) return;
  updateGanttTaskScheduling(store, projectId, previous, stored);
}
