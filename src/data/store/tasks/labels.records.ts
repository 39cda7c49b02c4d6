import type { OfTask } from '@/data/api/sharedPaths';
import * as taskDetailsApi from '@/data/api/taskDetails';
import { modifier, type RequestContext } from '@/data/manager/records';
import { TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import type { Color, Id } from '@/data/model/server';
import { setTaskLabelHistory } from './history';

const { TASK_LABEL_CREATED, TASK_LABEL_DELETED } = TASK_EVENT_IDS.tasklabel;

/** A label of the project, or the look of one that it may not have yet. */
type ChosenLabel = { label: Id } | { label?: undefined; color: Color; name?: string };

export const createTaskLabel = modifier({
  requestName: 'createTaskLabel',
  modify: ({ clients, param }: RequestContext<OfTask & ChosenLabel>) =>
    taskDetailsApi.createTaskLabel(clients.restClient, param.projectId, param.taskId, param),
  onSuccess: ({ store, response, param: { projectId, taskId, label } }) => {
    if (!response) return;
    const { collections } = store;
    const { id } = response.result;
    if (!label) {
      collections.get('labels').setEntity(response.result);
      collections.get('projects').updateEntityArray(projectId, 'labelsIds', [id]);
    }
    collections.get('tasks').updateEntityArray(taskId, 'labelsIds', [id]);
    setTaskLabelHistory(store, { id }, TASK_LABEL_CREATED, taskId);
  },
});

export const deleteTaskLabel = modifier({
  requestName: 'deleteTaskLabel',
  modify: ({ clients, param }: RequestContext<OfTask & { labelId: Id }>) =>
    taskDetailsApi.deleteTaskLabel(clients.restClient, param.projectId, param.taskId, param.labelId),
  onSuccess: ({ store, param: { taskId, labelId } }) => {
    setTaskLabelHistory(store, { id: labelId }, TASK_LABEL_DELETED, taskId);
    store.collections.get('tasks').removeEntityArray(taskId, 'labelsIds', [labelId]);
  },
});
