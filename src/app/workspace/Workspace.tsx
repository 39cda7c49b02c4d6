import { type ReactNode, useDeferredValue, useEffect } from 'react';
import {
  fetchAccountMemberships,
  fetchConnectors,
  fetchWorkspace,
  getUser,
  reportActivity,
} from '@/data/store/accounts';
import { useApiData } from '@/shell/requests';
import { LoadingOverlay } from '@/ui/pages/LoadingOverlay';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { useEventually } from '../session/useEventually';
import { AppDrawer } from './AppDrawer';
import { useForegroundRefresh } from './useForegroundRefresh';

interface Props {
  /** Some places are open even to those whose workspace can't be loaded. */
  isNeeded: boolean;
  children: ReactNode;
}

/** Loads what all screens of a signed-in user build on, and puts the side bar beside them. */
export const Workspace = ({ isNeeded, children }: Props) => {
  const { data, run, modify } = useApiData({
    selectors: [getUser()],
    fetchers: [fetchConnectors(), fetchAccountMemberships()],
    modifiers: [fetchWorkspace, reportActivity],
    isInBackground: true,
  });
  // It stays loaded while this view is created anew, for one by a reload.
  // Deferred, so that this page stays until the code of the first screen is there.
  const isReady = useDeferredValue(data.user.itemsIds !== undefined);
  useEventually(() => modify('fetchWorkspace'));
  const isRefreshing = useForegroundRefresh(isReady);

  useEffect(() => {
    run('reportActivity');
  }, [run]);

  if (!isReady) return isNeeded ? <SplashLoadingPage /> : children;
  return (
    <LoadingOverlay isLoading={isRefreshing}>
      <AppDrawer>{children}</AppDrawer>
    </LoadingOverlay>
  );
};
