import { useEffect, useEffectEvent } from 'react';
import { getUserPrimaryEmailAddress } from '@/data/store/accounts/user';
import { fetchUser, getUser, reportActivity } from '@/data/store/accounts/user.records';
import { updateWorkspaceWithFilters } from '@/data/store/accounts/workspace.records';
import { onForeground } from '@/platform/foreground';
import { useApiData } from '@/shell/requests';

/** Brings the workspace up to date when the app comes back. True while the user is being asked for. */
export const useForegroundRefresh = (isReady: boolean) => {
  const { data, run, modifying } = useApiData({
    selectors: [getUser()],
    modifiers: [fetchUser, updateWorkspaceWithFilters, reportActivity],
    isInBackground: true,
  });

  const refreshWorkspace = async () => {
    if (await run('updateWorkspaceWithFilters')) run('reportActivity');
  };
  const refresh = useEffectEvent(() => {
    // The user may have left the app to open the mail that verifies the address.
    if (getUserPrimaryEmailAddress(data.user)?.verified === false) run('fetchUser');
    void refreshWorkspace();
  });
  useEffect(() => (isReady ? onForeground(refresh) : undefined), [isReady]);

  return modifying.fetchUser;
};
