import { type GitlabOptions, type OfConnector, projectConnectors } from '@/data/api/projectConnectors';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { ExternalProjectResource, Id } from '@/data/model/server';
import { withEntries, withoutEntries } from '../entryLists';
import { changeProject } from './projects';

/** The connector that was touched comes last. */
function changeResources(
  store: Store,
  { projectId, connectorId }: OfConnector,
  change: (resources: ExternalProjectResource[]) => ExternalProjectResource[],
) {
  changeProject(store, projectId, ({ externalProviders }) => {
    const known = externalProviders.find(({ provider }) => provider === connectorId);
    const changed = {
      ...known,
      provider: connectorId,
      externalResources: change(known?.externalResources ?? []),
    };
    return { externalProviders: [...externalProviders.filter((entry) => entry !== known), changed] };
  });
}

export const linkProjectConnector = modifier({
  requestName: 'linkProjectConnector',
  modify: ({ clients, param }: RequestContext<OfConnector & { resourceId: Id }>) =>
    projectConnectors.create(clients.restClient, param),
  onSuccess: ({ store, response, param }) => {
    if (response) changeResources(store, param, (resources) => withEntries(resources, [response.result]));
  },
});

export const updateProjectConnector = modifier({
  requestName: 'updateProjectConnector',
  modify: ({ clients, param }: RequestContext<OfConnector & Record<string, unknown>>) =>
    projectConnectors.update(clients.restClient, param),
  onSuccess: ({ store, response, param }) => {
    if (response) changeResources(store, param, (resources) => withEntries(resources, [response.result]));
  },
});

export const updateGitlabProjectConnector = modifier({
  requestName: 'updateGitlabProjectConnector',
  modify: ({ clients, param }: RequestContext<GitlabOptions>) =>
    projectConnectors.updateGitlab(clients.restClient, param),
  onSuccess: ({ store, param }) =>
    changeResources(store, param, (resources) => {
      const resource = resources.find(({ id }) => id === param.externalProjectId);
      if (!resource) return resources;
      const options = { ...resource.options };
      for (const flag of ['addProjectNameToTitle', 'createTaskAuto', 'syncComments'] as const) {
        if (param[flag] !== undefined) options[flag] = param[flag];
      }
      return withEntries(resources, [{ ...resource, options }]);
    }),
});

export const unlinkProjectConnector = modifier({
  requestName: 'unlinkProjectConnector',
  modify: ({ clients, param }: RequestContext<OfConnector & { externalProjectId: Id }>) =>
    projectConnectors.delete(clients.restClient, param),
  onSuccess: ({ store, param }) =>
    changeResources(store, param, (resources) => withoutEntries(resources, [param.externalProjectId])),
});
