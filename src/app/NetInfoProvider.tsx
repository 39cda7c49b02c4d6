import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { connection } from '@/platform/connection';
import { NetInfoContext } from '@/shell/connectivity';

/** Draws nothing until it is known whether the phone is online. */
export const NetInfoProvider = ({ children }: { children: ReactNode }) => {
  const [isInitialized, setIsInitialized] = useState(false);
  const [isConnected, setIsConnected] = useState(false);

  useEffect(() => {
    const unsubscribe = connection.subscribe(setIsConnected);
    connection
      .fetch()
      .then(setIsConnected)
      .finally(() => setIsInitialized(true));
    return unsubscribe;
  }, []);

  const netInfo = useMemo(() => ({ isConnected }), [isConnected]);
  return isInitialized && <NetInfoContext value={netInfo}>{children}</NetInfoContext>;
};
