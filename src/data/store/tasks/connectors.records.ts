import type { OfTask } from '@/data/api/sharedPaths';
import { taskConnectors } from '@/data/api/taskDetails';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Id } from '@/data/model/server';

export const syncTaskWithConnector = modifier({
  requestName: 'syncTaskWithConnector',
  modify: ({ clients, param }: RequestContext<OfTask & { providerId: string; externalProjectId?: Id }>) =>
    taskConnectors.create(clients.restClient, param),
});

export const unSyncTaskWithConnector = modifier({
  requestName: 'unSyncTaskWithConnector',
  modify: ({ clients, param }: RequestContext<OfTask & { externalTaskId: Id }>) =>
    taskConnectors.delete(clients.restClient, param),
});

export const updateTaskConnector = modifier({
  requestName: 'updateTaskConnector',
  modify: ({ clients, param }: RequestContext<OfTask & { connectorId: string } & Record<string, unknown>>) =>
    taskConnectors.update(clients.restClient, param),
  onSuccess: ({ store, response, param: { taskId, connectorId } }) => {
    if (!response) return;
    const { result } = response;
    const tasks = store.collections.get('tasks');
    const { externalResources = [] } = tasks.getEntity(taskId) ?? {};
    const known = externalResources.find(({ provider }) => provider === connectorId);
    tasks.updateEntity({
      id: taskId,
      externalResources: [
        ...externalResources.filter(({ provider }) => provider !== connectorId),
        known ? { ...known, options: result.options } : result,
      ],
    });
  },
});
