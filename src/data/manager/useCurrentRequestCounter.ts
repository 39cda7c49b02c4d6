/*
 * Gives views live request figures from the data manager: both hooks subscribe to the same
 * listener and differ only in the snapshot they read.
 */
import { useSyncExternalStore } from 'react';
import { useDataManager } from './DataProvider';

/** How many requests run at the moment. */
export const useCurrentRequestCounter = () => {
  const manager = useDataManager();
  return useSyncExternalStore(manager.listenCurrentRequestsCounter, () => manager.currentRequestsCounter);
};

export const useIsSaving = () => {
  const manager = useDataManager();
  // The snapshot is a boolean, so going from one saving to two does not draw the view again.
  return useSyncExternalStore(manager.listenCurrentRequestsCounter, () => manager.savingsCounter > 0);
};
