import * as accountSettingsApi from '@/data/api/accountSettings';
import { modifier, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { getParamAccountId } from './currentUser';
import { getFilteredMemberIds, getFilteredProjectIds } from './taskFilters';

interface FilterPlace {
  projectId?: Id | null;
  folderId?: Id | null;
}

/** The saved filters, or only those of a project or a folder. */
export const selectTaskFilters = selector(
  ({ store, param: { projectId, folderId } = {} }: { store: Store; param: FilterPlace | undefined }) => ({
    taskFilters: store.collections
      .get('taskFilters')
      .getEntities(store.root.getEntity().taskFiltersIds)
      .filter((filter) => !projectId || filter.projectId === projectId)
      .filter((filter) => !folderId || filter.folderId === folderId),
  }),
);

/** A saved filter with the members, projects and tasks that it means. */
export const selectTaskFilter = selector(
  ({ store, param }: { store: Store; param: Id | null | undefined }) => {
    const filter = store.collections.get('taskFilters').getEntity(param);
    if (!filter) return { taskFilter: null };
    const projectIds = getFilteredProjectIds(store, filter);
    const projects = store.collections.get('projects').getEntities(projectIds);
    return {
      taskFilter: {
        ...filter,
        memberIds: getFilteredMemberIds(store, filter),
        projectIds,
        projectTaskIds: projectIds && projects.flatMap(({ ganttTasksIds }) => ganttTasksIds ?? []),
      },
    };
  },
);

interface OfFilter {
  filterId: Id;
}

export const createTaskFilter = modifier({
  requestName: 'createTaskFilter',
  getParam: getParamAccountId<accountSettingsApi.TaskFilterFields>,
  modify: ({ clients, param }) => accountSettingsApi.taskFilters.create(clients.restClient, param),
  onSuccess: ({ store, response }) => {
    if (!response) return;
    store.collections.get('taskFilters').setEntity(response.result);
    store.root.updateEntityArray('taskFiltersIds', [response.result.id]);
  },
});

export const modifyTaskFilter = modifier({
  requestName: 'modifyTaskFilter',
  getParam: getParamAccountId<OfFilter & accountSettingsApi.TaskFilterFields>,
  modify: ({ clients, param }) => accountSettingsApi.taskFilters.update(clients.restClient, param),
  onSuccess: ({ store, response }) =>
    response && store.collections.get('taskFilters').setEntity(response.result),
});

export const deleteTaskFilter = modifier({
  requestName: 'deleteTaskFilter',
  getParam: getParamAccountId<OfFilter>,
  modify: ({ clients, param }) => accountSettingsApi.taskFilters.delete(clients.restClient, param),
  onSuccess: ({ store, param }) => store.root.removeEntityArray('taskFiltersIds', [param.filterId]),
});
