import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { atMost } from '@/data/manager/patience';
import { connection } from '@/platform/connection';
import { NetInfoContext } from '@/shell/connectivity';
import { logError } from '@/shell/logError';

const LONGEST_WAIT = 3000;

/** Draws nothing until it is known whether the phone is online. */
export const NetInfoProvider = ({ children }: { children: ReactNode }) => {
  const [isInitialized, setIsInitialized] = useState(false);
  const [isConnected, setIsConnected] = useState(false);

  useEffect(() => {
    const unsubscribe = connection.subscribe(setIsConnected);
    atMost(LONGEST_WAIT, connection.fetch().then(setIsConnected))
      .catch(logError)
      .finally(() => setIsInitialized(true));
    return unsubscribe;
  }, []);

  const netInfo = useMemo(() => ({ isConnected }), [isConnected]);
  return isInitialized && <NetInfoContext value={netInfo}>{children}</NetInfoContext>;
};
