/*
 * Builds the requests that manage a user's connectors, with paths that start at `me`. The
 * functions keep no state: they turn their arguments into a url, method and body and hand back
 * whatever `rest.request` returns. Connecting is split over two calls, as `postConnector` answers
 * with an authorization URL rather than a connector, and `patchConnector` sends a code to the
 * connector's own path. The remaining calls address a connector by its id to move projects,
 * planning, calendars and timelogs, or to change its options.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import {
  CONNECTORS_URL,
  SYNC_GLOBAL_TIMELOGS_URL,
  SYNC_TIMELOGS_URL,
  UPDATE_OPTIONS_URL,
  UPDATE_RESOURCE_LIST_URL,
} from './segments';

interface OfConnector {
  connectorId: Server.Id;
}

export const getConnectors = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Connector[]>>({ url: path('me', CONNECTORS_URL) });

export const getConnector = (rest: RestClient, { connectorId }: OfConnector) =>
  rest.request<Server.Envelope<Server.Connector>>({ url: path('me', CONNECTORS_URL, value(connectorId)) });

export interface ConnectorSubscription extends OfConnector {
  clientId?: string;
  clientUrl?: string;
  clientSecret?: string;
}
/**
 * Here the connector id travels in the body as `provider`, while the calls for one connector put
 * it in the path. The client fields are optional and stay undefined in the body when the caller
 * leaves them out.
 */
export const postConnector = (
  rest: RestClient,
  { connectorId, clientId, clientUrl, clientSecret }: ConnectorSubscription,
) =>
  rest.request<Server.Envelope<{ authorizationUrl: string }>>({
    url: path('me', CONNECTORS_URL),
    method: 'POST',
    body: { provider: connectorId, clientId, clientUrl, clientSecret },
  });

export const patchConnector = (rest: RestClient, { connectorId, code }: OfConnector & { code: string }) =>
  rest.request<Server.Envelope<Server.Connector>>({
    url: path('me', CONNECTORS_URL, value(connectorId)),
    method: 'PATCH',
    body: { code },
  });

export const deleteConnector = (rest: RestClient, { connectorId }: OfConnector) =>
  rest.request<void>({ url: path('me', CONNECTORS_URL, value(connectorId)), method: 'DELETE' });

/**
 * The argument is `resourcesIds` but the body key is `resourceIds`. Leaving it out sends null,
 * whereas an empty array is sent as an empty array, so the two must not be swapped.
 */
export const importConnectorProjects = (
  rest: RestClient,
  { connectorId, resourcesIds = null }: OfConnector & { resourcesIds?: readonly Server.Id[] | null },
) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), 'import'),
    method: 'POST',
    body: { resourceIds: resourcesIds },
    isLongWork: true,
  });

export const exportConnectorPlanning = (rest: RestClient, { connectorId }: OfConnector) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), 'export-planning'),
    method: 'POST',
    isLongWork: true,
  });

export const removeConnectorPlanning = (rest: RestClient, { connectorId }: OfConnector) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), 'remove-planning'),
    method: 'POST',
  });

/**
 * Takes the id of a resource; `unsyncConnectorCalendar` takes the id of a calendar instead.
 */
export const syncConnectorCalendar = (
  rest: RestClient,
  { connectorId, resourceId }: OfConnector & { resourceId: Server.Id },
) =>
  rest.request<Server.Envelope<{ id: Server.Id }>>({
    url: path('me', CONNECTORS_URL, value(connectorId), 'calendars'),
    method: 'POST',
    body: { resourceId },
  });

export const unsyncConnectorCalendar = (
  rest: RestClient,
  { connectorId, calendarId }: OfConnector & { calendarId: Server.Id },
) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), 'calendars', value(calendarId)),
    method: 'DELETE',
  });

/**
 * Handles a single resource or, when `resourceId` is omitted, sends an explicit null.
 */
export const syncConnectorProjectsTimelogs = (
  rest: RestClient,
  { connectorId, resourceId = null }: OfConnector & { resourceId?: Server.Id | null },
) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), SYNC_TIMELOGS_URL),
    method: 'POST',
    body: { resourceId },
  });

export interface GlobalTimelogsSync extends OfConnector {
  projectIds?: readonly Server.Id[];
  /** First day whose timelogs are synchronised. */
  date?: Server.Day | null;
}
/**
 * The defaults differ: omitted `projectIds` become an empty array, but an omitted `date` becomes
 * null.
 */
export const syncConnectorGlobalProjectsTimelogs = (
  rest: RestClient,
  { connectorId, projectIds = [], date = null }: GlobalTimelogsSync,
) =>
  rest.request<void>({
    url: path('me', CONNECTORS_URL, value(connectorId), SYNC_GLOBAL_TIMELOGS_URL),
    method: 'POST',
    body: { projectIds, date },
  });

/**
 * Everything except `connectorId` becomes the body unfiltered: `{ connectorId: 'a', x: 1 }` sends
 * `{ x: 1 }`. Extra properties on the argument are therefore sent too.
 */
export const updateConnectorOptions = (
  rest: RestClient,
  { connectorId, ...options }: OfConnector & Record<string, unknown>,
) =>
  rest.request<Server.Envelope<Server.Connector>>({
    url: path('me', CONNECTORS_URL, value(connectorId), UPDATE_OPTIONS_URL),
    method: 'PATCH',
    body: options,
  });

/**
 * Passes neither method nor body, like the plain reads above, yet answers with the connector.
 */
export const updateConnectorResourceList = (rest: RestClient, { connectorId }: OfConnector) =>
  rest.request<Server.Envelope<Server.Connector>>({
    url: path('me', CONNECTORS_URL, value(connectorId), UPDATE_RESOURCE_LIST_URL),
  });
