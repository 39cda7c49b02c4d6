import * as ganttApi from '@/data/api/gantt';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Envelope, Id, TaskScheduling } from '@/data/model/server';
import { idsOf } from '../idLists';
import {
  getListIfObject,
  setGanttVersion,
  setTasksSchedulingVersion,
  updateGanttVersionName,
} from './ganttVersions';
import { findAuthor } from './taskDetail';

const { ganttVersion, taskSchedulingVersion } = ganttApi;

interface OfProject {
  projectId: Id;
}
interface OfVersion extends OfProject {
  ganttVersionId: Id;
}

export const fetchGanttVersions = fetcher({
  requestName: 'fetchGanttVersions',
  fetch: ({ clients, param }: RequestContext<OfProject>) =>
    ganttVersion.getAll(clients.restClient, param.projectId),
  onSuccess: ({ store: { collections }, response: { result }, param }) => {
    collections.get('ganttVersions').setEntities(result);
    collections.get('projects').setEntity({ id: param.projectId, ganttVersionIds: idsOf(result) });
  },
});

/** The version that is loaded becomes the selected one. */
const loadingVersion = {
  fetch: ({ clients, param }: RequestContext<OfVersion>) =>
    taskSchedulingVersion.getAll(clients.restClient, param.projectId, param.ganttVersionId),
  onSuccess: (answer: {
    store: Store;
    param: OfVersion;
    response: Envelope<TaskScheduling[]>;
    isRepeated?: boolean;
  }) => {
    const { store, param, response, isRepeated } = answer;
    const selected = isRepeated ? undefined : param.ganttVersionId;
    setTasksSchedulingVersion(store.collections, getListIfObject(response.result), param.projectId, selected);
  },
};

export const fetchTasksSchedulingVersion = fetcher({
  requestName: 'fetchTasksSchedulingVersion',
  ...loadingVersion,
});

export const fetchTasksSchedulingVersionOnDemand = load({
  requestName: 'fetchTasksSchedulingVersionOnDemand',
  ...loadingVersion,
});

export const createGanttVersion = modifier({
  requestName: 'createGanttVersion',
  modify: ({ clients, param: { projectId, ...body } }: RequestContext<OfProject & { name?: string }>) =>
    ganttVersion.create(clients.restClient, projectId, body),
  onSuccess: ({ store, response, param }) => {
    if (response) setGanttVersion(store.collections, param.projectId, response.result);
  },
});

export const renameGanttVersion = modifier({
  requestName: 'renameGanttVersion',
  isOptimistic: true,
  modify: ({ clients, param }: RequestContext<OfVersion & { name: string }>) =>
    ganttVersion.update(clients.restClient, param.projectId, param.ganttVersionId, { name: param.name }),
  onSuccess: ({ store, param }) => updateGanttVersionName(store, param.ganttVersionId, param.name),
});

export const deleteGanttVersion = modifier({
  requestName: 'deleteGanttVersion',
  modify: ({ clients, param }: RequestContext<OfVersion>) =>
    ganttVersion.delete(clients.restClient, param.projectId, param.ganttVersionId),
  onSuccess: ({ store, param }) =>
    store.collections
      .get('projects')
      .removeEntityArray(param.projectId, 'ganttVersionIds', [param.ganttVersionId]),
});

export const duplicateTaskSchedulingVersion = modifier({
  requestName: 'duplicateTaskSchedulingVersion',
  modify: ({ clients, param }: RequestContext<OfVersion>) =>
    taskSchedulingVersion.duplicate(clients.restClient, param.projectId, param.ganttVersionId),
  onSuccess: ({ store: { collections }, response, param: { projectId } }) => {
    const copy = response?.impactedItems?.ganttVersion;
    if (!copy) return;
    setGanttVersion(collections, projectId, copy);
    setTasksSchedulingVersion(collections, getListIfObject(response.result), projectId, copy.id);
  },
});

export const cleanProjectTasksSchedulingVersion = modifier({
  requestName: 'cleanProjectTasksSchedulingVersion',
  isIndependent: true,
  modify: async (_: RequestContext<OfProject>) => {},
  onSuccess: ({ store, param }) => setTasksSchedulingVersion(store.collections, [], param.projectId, null),
});

export const updateTasksSchedulingVersionStore = modifier({
  requestName: 'updateTasksSchedulingVersionStore',
  modify: async (_: RequestContext<void>) => {},
});

/** `createdBy` is a member of the project, and the id of a user as long as its members are not loaded. */
export const getGanttVersions = selector(
  ({ store: { collections }, param }: { store: Store; param: OfProject }) => {
    const { ganttVersionIds, members = [] } = collections.get('projects').getEntity(param.projectId) ?? {};
    const versions = collections.get('ganttVersions').getEntities(ganttVersionIds);
    const hasMembers = members.some(({ memberId }) => collections.get('members').includes(memberId));
    const authorOf = findAuthor(collections, param.projectId);
    return {
      ganttVersions: hasMembers
        ? versions.map((version) => ({ ...version, createdBy: authorOf(version.createdBy) }))
        : versions,
    };
  },
);

export const getTasksSchedulingVersion = selector(
  ({ store: { collections }, param }: { store: Store; param: OfProject }) => {
    const selected = collections.get('projects').getEntity(param.projectId)?.selectedGanttVersionId;
    const all = collections.get('taskSchedulingVersions').getAllEntities();
    return { tasksScheduling: all.filter(({ planVersion }) => planVersion === selected) };
  },
);
