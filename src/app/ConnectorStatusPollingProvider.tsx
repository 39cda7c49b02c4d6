import { type ReactNode, useState } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import { type Connector, isPending } from '@/data/model/connectors';
import type { Id } from '@/data/model/server';
import { refetchConnector } from '@/data/store/accounts/connectors.records';
import { ConnectorStatusPollingContext } from '@/shell/connectorPolling';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';

// In seconds.
const FIRST_DELAY = 5;
const LONGEST_DELAY = 300;
const nextDelay = (delay: number) => delay + Math.exp(delay / 6.5);

const isAtWork = ({ syncStatus, externalResources, projects }: Partial<Connector>) =>
  isPending(syncStatus) ||
  [...(externalResources ?? []), ...(projects ?? [])].some((part) => isPending(part.syncStatus));

/** Follows what the service does for a connector, whichever screen the user goes to meanwhile. */
export const ConnectorStatusPollingProvider = ({ children }: { children: ReactNode }) => {
  const manager = useDataManager();
  const { modify } = useApiData({ modifiers: [refetchConnector], isInBackground: true });

  const [polling] = useState(() => {
    const latestTriggers = new Map<Id, symbol>();

    const follow = async (connectorId: Id) => {
      const trigger = Symbol();
      latestTriggers.set(connectorId, trigger);
      const isSameUser = manager.untilReset();
      for (let delay = FIRST_DELAY; delay <= LONGEST_DELAY; delay = nextDelay(delay)) {
        await new Promise((resolve) => setTimeout(resolve, delay * 1000));
        if (latestTriggers.get(connectorId) !== trigger || !isSameUser()) return;
        const answer = await modify('refetchConnector', { connectorId });
        if (!isAtWork(answer?.result ?? {})) return;
      }
    };
    return { triggerPolling: (connectorId: Id) => void follow(connectorId).catch(logError) };
  });

  return <ConnectorStatusPollingContext value={polling}>{children}</ConnectorStatusPollingContext>;
};
