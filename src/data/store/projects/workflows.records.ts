import { workflows, workflowVersions } from '@/data/api/workflows';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Workflow, WorkflowVersion } from '@/data/model';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';

interface OfProject {
  projectId: Id;
}
interface OfWorkflow extends OfProject {
  workflowId: Id;
}
interface OfVersion extends OfWorkflow {
  versionId: Id;
}
type WorkflowFields = Partial<Omit<Workflow, 'id'>>;
type VersionFields = Partial<Omit<WorkflowVersion, 'id'>>;

export const selectWorkflows = selector(({ store, param }: { store: Store; param: OfProject }) => ({
  workflows: store.collections
    .get('workflows')
    .getEntities(store.root.getEntity().workflowsIds)
    .filter(({ project }) => project === param.projectId),
}));

export const selectWorkflow = selector(({ store, param }: { store: Store; param: { workflowId: Id } }) => {
  const workflow = store.collections.get('workflows').getEntity(param.workflowId);
  return { ...(workflow && { workflow }) };
});

export const fetchWorkflows = fetcher({
  requestName: 'fetchWorkflows',
  fetch: ({ clients, param }: RequestContext<OfProject>) =>
    workflows.read(clients.restClient, param.projectId),
  onSuccess: ({ store, response: { result } }) => {
    store.collections.get('workflows').setEntities(result);
    store.root.setEntity({ workflowsIds: idsOf(result) });
  },
});

export const fetchWorkflow = load({
  requestName: 'fetchWorkflow',
  fetch: ({ clients, param }: RequestContext<OfWorkflow>) =>
    workflows.readOne(clients.restClient, param.projectId, param.workflowId),
});

export const createWorkflow = modifier({
  requestName: 'createWorkflow',
  modify: ({ clients, param: { projectId, ...fields } }: RequestContext<OfProject & WorkflowFields>) =>
    workflows.create(clients.restClient, projectId, fields),
  onSuccess: ({ store, response }) => {
    const created = [response?.result ?? []].flat();
    store.collections.get('workflows').setEntities(created);
    store.root.updateEntityArray('workflowsIds', idsOf(created));
  },
});

export const updateWorkflow = modifier({
  requestName: 'updateWorkflow',
  isOptimistic: true,
  modify: ({ clients, param }: RequestContext<{ id: Id; project: Id; workflow: WorkflowFields }>) =>
    workflows.patchItem(clients.restClient, param.id, param.project, param.workflow),
  onSuccess: ({ store, param: { id, workflow } }) =>
    store.collections.get('workflows').updateEntity({ ...workflow, id }),
});

export const deleteWorkflow = modifier({
  requestName: 'deleteWorkflow',
  modify: ({ clients, param }: RequestContext<OfWorkflow>) =>
    workflows.delete(clients.restClient, param.projectId, param.workflowId),
  onSuccess: ({ store, param }) => store.root.removeEntityArray('workflowsIds', [param.workflowId]),
});

export const selectWorkflowVersions = selector(
  ({ store, param }: { store: Store; param: { workflowId: Id } }) => ({
    workflowVersions: store.collections
      .get('workflowVersions')
      .getEntities(store.root.getEntity().workflowVersionsIds)
      .filter(({ workflow }) => workflow === param.workflowId),
  }),
);

export const selectWorkflowVersion = selector(
  ({ store, param }: { store: Store; param: { versionId: Id } }) => {
    const workflowVersion = store.collections.get('workflowVersions').getEntity(param.versionId);
    return { ...(workflowVersion && { workflowVersion }) };
  },
);

export const fetchWorkflowVersions = fetcher({
  requestName: 'fetchWorkflowVersions',
  fetch: ({ clients, param }: RequestContext<OfWorkflow>) =>
    workflowVersions.read(clients.restClient, param.projectId, param.workflowId),
  onSuccess: ({ store, response: { result } }) => {
    store.collections.get('workflowVersions').setEntities(result);
    store.root.setEntity({ workflowVersionsIds: idsOf(result) });
  },
});

export const fetchWorkflowVersion = load({
  requestName: 'fetchWorkflowVersion',
  fetch: ({ clients, param }: RequestContext<OfVersion>) =>
    workflowVersions.readOne(clients.restClient, param.projectId, param.workflowId, param.versionId),
});

export const createWorkflowVersion = modifier({
  requestName: 'createWorkflowVersion',
  modify: ({
    clients,
    param: { projectId, workflowId, ...fields },
  }: RequestContext<OfWorkflow & VersionFields>) =>
    workflowVersions.create(clients.restClient, projectId, workflowId, fields),
  onSuccess: ({ store, response }) => {
    const created = [response?.result ?? []].flat();
    store.collections.get('workflowVersions').setEntities(created);
    store.root.updateEntityArray('workflowVersionsIds', idsOf(created));
  },
});

/** Whoever edits a version keeps its graph: the stored one stays as it was listed. */
export const updateWorkflowVersion = modifier({
  requestName: 'updateWorkflowVersion',
  modify: ({ clients, param }: RequestContext<OfVersion & { version: VersionFields }>) =>
    workflowVersions.patchItem(
      clients.restClient,
      param.projectId,
      param.workflowId,
      param.versionId,
      param.version,
    ),
});

export const deleteWorkflowVersion = modifier({
  requestName: 'deleteWorkflowVersion',
  modify: ({ clients, param }: RequestContext<OfVersion>) =>
    workflowVersions.delete(clients.restClient, param.projectId, param.workflowId, param.versionId),
  onSuccess: ({ store, param }) => store.root.removeEntityArray('workflowVersionsIds', [param.versionId]),
});
