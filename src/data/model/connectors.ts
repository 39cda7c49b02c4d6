import { defineCollection, type Filled } from './collection';
import type * as Server from './server';

const blank = { syncStatus: null, projects: [], externalResources: [] };

/** The user's link to an outside service. */
export type Connector = Filled<Server.Connector, keyof typeof blank>;
export const connectorsDef = defineCollection<Connector>()({ key: 'connectors', idKey: 'id', blank });

type SubscriptionConnector = Server.OrganisationConnector;
export const subscriptionConnectorsDef = defineCollection<SubscriptionConnector>()({
  key: 'subscriptionConnectors',
  idKey: 'id',
});

export const CONNECTOR_NAMES = {
  GOOGLE: 'google',
  OUTLOOK: 'outlook',
  TRELLO: 'trello',
  GITLAB: 'gitlab',
  CEGID: 'cegid',
  REDMINE: 'redmine',
} as const;

export const CONNECTOR_TYPES = {
  CONNECTOR_FOR_ALL: 0,
  CONNECTOR_FOR_EXPORT: 1,
  CONNECTOR_FOR_IMPORT: 2,
  CONNECTOR_FOR_AUTH: 3,
} as const;

/** Whatever the service says, but for "finished", means that it is still at work. */
export const isPending = (status: Server.SyncStatus | null | undefined) => !!status && status !== 'finished';

/** How far a project is in the calendar of a connector. */
export const getExportState = ({ projects = [] }: Partial<Connector>, projectId: Server.Id) => {
  const entry = projects.find((candidate) => candidate.projectId === projectId);
  return { isSynced: !!entry, isSyncing: isPending(entry?.syncStatus) };
};
