import { useEffect } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import { onForeground } from '@/platform/foreground';
import { useNetInfo } from '@/shell/connectivity';

/** What the store could not ask for again doesn't wait for its next try when the connection or the app comes back. */
export const AskAgain = () => {
  const manager = useDataManager();
  const { isConnected } = useNetInfo();
  useEffect(() => {
    if (!isConnected) return;
    manager.askAgain();
    return onForeground(() => manager.askAgain());
  }, [manager, isConnected]);
  return null;
};
