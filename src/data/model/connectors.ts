import { defineCollection } from './collection';
import type * as Server from './server';

/** The user's link to an outside service. */
export type Connector = Server.Connector;
export const connectorsDef = defineCollection<Connector>()({ key: 'connectors', idKey: 'id' });

export type SubscriptionConnector = Server.OrganisationConnector;
export const subscriptionConnectorsDef = defineCollection<SubscriptionConnector>()({
  key: 'subscriptionConnectors',
  idKey: 'id',
});
