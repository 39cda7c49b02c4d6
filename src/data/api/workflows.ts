import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { PROJECTS_URL } from './segments';

const workflowPath = (projectId: Server.Id, workflowId: Server.Id) =>
  path(PROJECTS_URL, value(projectId), 'workflows', value(workflowId));

export const workflows = {
  create: (rest: RestClient, projectId: Server.Id, fields: object) =>
    rest.request<Server.Envelope<Server.Workflow | Server.Workflow[]>>({
      url: path(PROJECTS_URL, value(projectId), 'workflows'),
      method: 'POST',
      body: fields,
    }),

  read: (rest: RestClient, projectId: Server.Id) =>
    rest.request<Server.Envelope<Server.Workflow[]>>({
      url: path(PROJECTS_URL, value(projectId), 'workflows'),
    }),

  readOne: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id) =>
    rest.request<Server.Envelope<Server.Workflow>>({ url: workflowPath(projectId, workflowId) }),

  /** Unlike its neighbours, takes the workflow before the project. */
  patchItem: (rest: RestClient, workflowId: Server.Id, projectId: Server.Id, fields: object) =>
    rest.request<Server.Envelope<Server.Workflow>>({
      url: workflowPath(projectId, workflowId),
      method: 'PATCH',
      body: fields,
    }),

  delete: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id) =>
    rest.request<void>({ url: workflowPath(projectId, workflowId), method: 'DELETE' }),
};

export const getWorkflowURL = (rest: RestClient, projectId: Server.Id, workflowId: Server.Id) =>
  rest.getFullPath(workflowPath(projectId, workflowId));

export const workflowVersions = {
  create: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id, fields: object) =>
    rest.request<Server.Envelope<Server.WorkflowVersion | Server.WorkflowVersion[]>>({
      url: path(workflowPath(projectId, workflowId), 'versions'),
      method: 'POST',
      body: fields,
    }),

  read: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id) =>
    rest.request<Server.Envelope<Server.WorkflowVersion[]>>({
      url: path(workflowPath(projectId, workflowId), 'versions'),
    }),

  readOne: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id, versionId: Server.Id) =>
    rest.request<Server.Envelope<Server.WorkflowVersion>>({
      url: path(workflowPath(projectId, workflowId), 'versions', value(versionId)),
    }),

  patchItem: (
    rest: RestClient,
    projectId: Server.Id,
    workflowId: Server.Id,
    versionId: Server.Id,
    fields: object,
  ) =>
    rest.request<Server.Envelope<Server.WorkflowVersion>>({
      url: path(workflowPath(projectId, workflowId), 'versions', value(versionId)),
      method: 'PATCH',
      body: fields,
    }),

  delete: (rest: RestClient, projectId: Server.Id, workflowId: Server.Id, versionId: Server.Id) =>
    rest.request<void>({
      url: path(workflowPath(projectId, workflowId), 'versions', value(versionId)),
      method: 'DELETE',
    }),
};
