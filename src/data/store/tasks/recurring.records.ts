import type { OfTask } from '@/data/api/sharedPaths';
import * as tasksApi from '@/data/api/tasks';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import type { Id, TaskRow } from '@/data/model/server';
import { placeId } from '../idLists';
import { setTaskHistory } from './history';
import { settleTask } from './settleTask';
import { removeTaskFromStore } from './taskPlaces';
import { setTasks } from './tasks';

/** Their positions count with all of them in the list: so the first goes in first. */
const insertTasks = (ids: Id[], tasks: readonly TaskRow[], position: 'ganttPosition' | 'tasklistPosition') =>
  tasks
    .filter(({ id }) => !ids.includes(id))
    .sort((one, other) => one[position] - other[position])
    .reduce((list, task) => placeId(list, task.id, task[position]), ids);

function addRepetitions(store: Store, projectId: Id, repetitions: readonly TaskRow[]) {
  setTasks(store, repetitions);
  const projects = store.collections.get('projects');
  const { ganttTasksIds } = projects.getEntity(projectId) ?? {};
  if (ganttTasksIds) {
    projects.setEntity({
      id: projectId,
      ganttTasksIds: insertTasks(ganttTasksIds, repetitions, 'ganttPosition'),
    });
  }
  const tasklists = store.collections.get('tasklists');
  for (const { id, tasksIds = [] } of tasklists.getEntities([
    ...new Set(repetitions.map(({ tasklist }) => tasklist)),
  ])) {
    const open = repetitions.filter(({ tasklist, completion }) => tasklist === id && completion < 100);
    tasklists.setEntity({ id, tasksIds: insertTasks(tasksIds, open, 'tasklistPosition') });
  }
}

/** The service makes and drops the repetitions that the rule asks for. Null ends it. */
export const updateTaskRecurringRule = modifier({
  requestName: 'updateTaskRecurringRule',
  modify: ({
    clients,
    param,
  }: RequestContext<OfTask & { recurringRule: string | null; runBlank?: boolean }>) =>
    tasksApi.patchRecurringRuleTask(clients.restClient, param.projectId, param.taskId, param),
  onSuccess: ({ store, response, param: { projectId, taskId } }) => {
    if (!response) return;
    const { result, impactedItems = [], deletedItems = [] } = response;
    setTasks(store, [result]);
    settleTask(store, taskId);
    // The positions of the new ones no longer count those that have gone.
    for (const { type, id } of deletedItems) {
      if (type === 'task') removeTaskFromStore(store, { projectId, taskId: id });
    }
    addRepetitions(store, projectId, impactedItems);
    setTaskHistory(store, taskId, TASK_EVENT_IDS.task.TASK_RECURRING_RULE);
  },
});
