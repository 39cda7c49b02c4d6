import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { pick } from './body';
import {
  CONNECTORS_URL,
  PROJECTS_URL,
  SYNC_INITAL_TIMELOGS_URL,
  SYNC_PROJECT_URL,
  SYNC_TIMELOGS_URL,
} from './segments';

export interface OfConnector {
  projectId: Server.Id;
  /** Here a connector goes by its name. */
  connectorId: Server.ConnectorName;
}

const connectorPath = (projectId: Server.Id, connectorId: Server.ConnectorName) =>
  path(PROJECTS_URL, value(projectId), CONNECTORS_URL, value(connectorId));

export const syncConnectorProjectInitalTimelogs = (
  rest: RestClient,
  { projectId, connectorId }: OfConnector,
) =>
  rest.request<void>({
    url: path(connectorPath(projectId, connectorId), SYNC_INITAL_TIMELOGS_URL),
    method: 'POST',
  });

export const syncConnectorProjectTimelogs = (
  rest: RestClient,
  { projectId, connectorId, date = null }: OfConnector & { date?: Server.Day | null },
) =>
  rest.request<void>({
    url: path(connectorPath(projectId, connectorId), SYNC_TIMELOGS_URL),
    method: 'POST',
    body: { date },
  });

export const syncProjectConnectorsFromResource = (
  rest: RestClient,
  { projectId, connectorId }: OfConnector,
) =>
  rest.request<void>({
    url: path(connectorPath(projectId, connectorId), SYNC_PROJECT_URL),
    method: 'POST',
  });

export interface GitlabOptions extends OfConnector {
  externalProjectId?: Server.Id | null;
  addProjectNameToTitle?: boolean;
  createTaskAuto?: boolean;
  syncComments?: boolean;
}

export const projectConnectors = {
  create: (
    rest: RestClient,
    { projectId, connectorId, resourceId }: OfConnector & { resourceId: Server.Id },
  ) =>
    rest.request<Server.Envelope<Server.ExternalProjectResource>>({
      url: path(PROJECTS_URL, value(projectId), CONNECTORS_URL),
      method: 'POST',
      body: { provider: connectorId, resource: resourceId },
    }),

  update: (rest: RestClient, { projectId, connectorId, ...options }: OfConnector & Record<string, unknown>) =>
    rest.request<Server.Envelope<Server.ExternalProjectResource>>({
      url: connectorPath(projectId, connectorId),
      method: 'PATCH',
      body: options,
    }),

  updateGitlab: (
    rest: RestClient,
    { projectId, connectorId, externalProjectId = null, ...options }: GitlabOptions,
  ) =>
    rest.request<Server.Envelope<Server.ExternalProjectResource>>({
      url: connectorPath(projectId, connectorId),
      method: 'PATCH',
      body: {
        externalProject: externalProjectId,
        options: pick(options, ['addProjectNameToTitle', 'createTaskAuto', 'syncComments']),
      },
    }),

  delete: (
    rest: RestClient,
    { projectId, connectorId, externalProjectId }: OfConnector & { externalProjectId: Server.Id },
  ) =>
    rest.request<void>({
      url: connectorPath(projectId, connectorId),
      method: 'DELETE',
      body: { externalProject: externalProjectId },
    }),
};
