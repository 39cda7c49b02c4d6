import { provided } from '@/data/manager/provided';
import type { Id } from '@/data/model/server';

/** It keeps its identity for the life of its provider. */
interface ConnectorStatusPolling {
  /** Loads a connector again, ever more rarely, until the service has finished its work there. */
  triggerPolling(connectorId: Id): void;
}

export const [ConnectorStatusPollingContext, useConnectorStatusPolling] = provided<ConnectorStatusPolling>(
  'ConnectorStatusPollingContext',
);
