import * as projectSettingsApi from '@/data/api/projectSettings';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Color, Id } from '@/data/model/server';

interface OfLabel {
  projectId: Id;
  labelId: Id;
}
interface Look {
  name?: string;
  isVisible?: boolean;
}

function takeOffTasks({ collections }: Store, labelId: Id) {
  const tasks = collections.get('tasks');
  for (const { id, labelsIds } of tasks.getAllEntities()) {
    if (labelsIds.includes(labelId)) tasks.removeEntityArray(id, 'labelsIds', [labelId]);
  }
}

export const createProjectLabel = modifier({
  requestName: 'createProjectLabel',
  modify: ({ clients, param }: RequestContext<{ projectId: Id; color: Color } & Look>) =>
    projectSettingsApi.createProjectLabel(clients.restClient, param.projectId, param),
  onSuccess: ({ store: { collections }, response, param }) => {
    if (!response) return;
    collections.get('labels').setEntity(response.result);
    collections.get('projects').updateEntityArray(param.projectId, 'labelsIds', [response.result.id]);
  },
});

/** A label that is hidden leaves its tasks. */
export const updateProjectLabel = modifier({
  requestName: 'updateProjectLabel',
  isOptimistic: true,
  modify: ({ clients, param }: RequestContext<OfLabel & Look>) =>
    projectSettingsApi.updateProjectLabel(clients.restClient, param.projectId, param.labelId, param),
  onSuccess: ({ store, param: { labelId, name, isVisible } }) => {
    store.collections.get('labels').updateEntity({
      id: labelId,
      ...(name !== undefined && { name }),
      ...(isVisible !== undefined && { isVisible }),
    });
    if (isVisible === false) takeOffTasks(store, labelId);
  },
});

export const deleteProjectLabel = modifier({
  requestName: 'deleteProjectLabel',
  modify: ({ clients, param }: RequestContext<OfLabel>) =>
    projectSettingsApi.deleteProjectLabel(clients.restClient, param.projectId, param.labelId),
  onSuccess: ({ store, param: { projectId, labelId } }) => {
    store.collections.get('projects').removeEntityArray(projectId, 'labelsIds', [labelId]);
    takeOffTasks(store, labelId);
  },
});
