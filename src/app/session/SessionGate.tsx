import { type ReactNode, useEffect } from 'react';
import { autoAuthenticate, clearSession, getUser } from '@/data/store/accounts';
import { t } from '@/i18n';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { takeRefusal, useApiData, useSelectors } from '@/shell/requests';
import { MessagePage } from '@/ui/pages/MessagePage';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { useUpdateCheck } from '../update/useUpdateCheck';
import { useEventually } from './useEventually';

const DisconnectedPage = () => {
  useEffect(launchSplash.hide, []);
  return <MessagePage heading={t('screen.disconnectedLabel')} />;
};

/** Holds the screens back until it is known whether the session that the phone has kept still holds. */
export const SessionGate = ({ children }: { children: ReactNode }) => {
  const { isConnected } = useNetInfo();
  const { id: userId } = useSelectors([getUser()]).user;
  const { modify } = useApiData({ modifiers: [autoAuthenticate, clearSession], isInBackground: true });
  const isKnown = useEventually(async () => {
    try {
      await modify('autoAuthenticate');
    } catch (error) {
      // Where the token is void, or this version of the app is, there is nothing more to learn about the session.
      if (takeRefusal(error, 'outdated')) return;
      if (!takeRefusal(error, 'unauthorized')) throw error;
      // Created anew by a reload, the gate finds the user whose session has ended meanwhile.
      if (userId) await modify('clearSession');
    } finally {
      // Whatever came of it: no message can be seen below it.
      launchSplash.hide();
    }
  });
  useUpdateCheck(isKnown);

  if (isKnown) return children;
  return isConnected ? <SplashLoadingPage /> : <DisconnectedPage />;
};
