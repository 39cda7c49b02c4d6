import { CONNECTOR_TYPES } from '@/data/model/connectors';
import type * as Server from '@/data/model/server';
import { aConnector } from '../make';
import type { User } from '../state';

const { CONNECTOR_FOR_EXPORT, CONNECTOR_FOR_IMPORT } = CONNECTOR_TYPES;

/** The outside services that are played here. */
export const catalogue = [
  { id: 'connector-google', name: 'google', type: CONNECTOR_FOR_EXPORT },
  { id: 'connector-outlook', name: 'outlook', type: CONNECTOR_FOR_EXPORT },
  { id: 'connector-trello', name: 'trello', type: CONNECTOR_FOR_IMPORT },
] as const;

export const connectorAnswers = (user: User): Required<Server.Connector>[] =>
  catalogue.map((connector) => ({
    ...connector,
    isAuthenticated: user.connectors[connector.name] !== undefined,
    ...aConnector(user.connectors[connector.name]),
  }));
