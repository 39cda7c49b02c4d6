import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { atMost } from '@/data/manager/patience';
import type { RestClient } from '@/data/manager/RestClient';
import { connection } from '@/platform/connection';
import { NetInfoContext } from '@/shell/connectivity';
import { logError } from '@/shell/logError';

const LONGEST_WAIT = 3000;

interface Props {
  restClient: RestClient;
  children: ReactNode;
}

/** Draws nothing until it is known whether the phone is online. */
export const NetInfoProvider = ({ restClient, children }: Props) => {
  const [isInitialized, setIsInitialized] = useState(false);
  const [isConnected, setIsConnected] = useState(false);

  useEffect(() => {
    const tell = (isOnline: boolean) => {
      restClient.setConnected(isOnline);
      setIsConnected(isOnline);
    };
    const unsubscribe = connection.subscribe(tell);
    atMost(LONGEST_WAIT, connection.fetch().then(tell))
      .catch(logError)
      .finally(() => setIsInitialized(true));
    return unsubscribe;
  }, [restClient]);

  const netInfo = useMemo(() => ({ isConnected }), [isConnected]);
  return isInitialized && <NetInfoContext value={netInfo}>{children}</NetInfoContext>;
};
