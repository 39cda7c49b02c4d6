import type { OfTask } from '@/data/api/sharedPaths';
import * as tasksApi from '@/data/api/tasks';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import type { Id, Task as ServerTask } from '@/data/model/server';
import { placeId } from '../idLists';
import { findTasklist } from './findTasklist';
import { setTaskWorkflowHistory } from './history';
import { settleTask } from './settleTask';
import { setTasks } from './tasks';

const { TASK_WORKFLOW_ASSIGN, TASK_WORKFLOW_UNASSIGN, TASK_WORKFLOW_UPDATED } = TASK_EVENT_IDS.taskworkflow;

export const updateTaskWorkflow = modifier({
  requestName: 'updateTaskWorkflow',
  modify: ({ clients, param }: RequestContext<OfTask & { workflow: Id | null }>) =>
    tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, { workflow: param.workflow }),
  onSuccess: ({ store, response, param: { taskId } }) => {
    if (!response?.result) return;
    const tasks = store.collections.get('tasks');
    const old = tasks.getEntity(taskId)?.workflow;
    const { workflow } = response.result;
    tasks.updateEntity({ id: taskId, workflow });
    if (!old && !workflow) return;
    const event = !old ? TASK_WORKFLOW_ASSIGN : workflow ? TASK_WORKFLOW_UPDATED : TASK_WORKFLOW_UNASSIGN;
    setTaskWorkflowHistory(store, old, workflow, event, taskId);
  },
});

type WorkflowStep = OfTask & { data: object };

/** A step of a workflow may complete a task, or take it to another list. */
function storeStep(store: Store, { projectId }: WorkflowStep, task: ServerTask) {
  if (!store.collections.get('tasks').includes(task.id)) return;
  const tasklists = store.collections.get('tasklists');
  const from = findTasklist(store.collections, projectId, task.id, ['tasksIds']);
  const to = tasklists.getEntity(task.tasklist);
  if (from && to && from !== to) {
    tasklists.removeEntityArray(from.id, 'tasksIds', [task.id]);
    tasklists.setEntity({ id: to.id, tasksIds: placeId(to.tasksIds ?? [], task.id, 0) });
  }
  settleTask(store, task.id, { completion: task.completion });
  setTasks(store, [task]);
  settleTask(store, task.id);
}

export const updateTaskWorkflowTransition = modifier({
  requestName: 'updateTaskWorkflowTransition',
  modify: ({ clients, param: { projectId, taskId, data } }: RequestContext<WorkflowStep>) =>
    tasksApi.updateTaskWorkflowTransition(clients.restClient, projectId, taskId, data),
  onSuccess: ({ store, response, param }) => {
    if (response) storeStep(store, param, response.result);
  },
});

export const updateTaskWorkflowState = modifier({
  requestName: 'updateTaskWorkflowState',
  modify: ({ clients, param: { projectId, taskId, data } }: RequestContext<WorkflowStep>) =>
    tasksApi.updateTaskWorkflowState(clients.restClient, projectId, taskId, data),
  onSuccess: ({ store, response, param }) => {
    if (response) storeStep(store, param, response.result);
  },
});
