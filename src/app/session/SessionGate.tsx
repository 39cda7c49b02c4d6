import { type ReactNode, useEffect } from 'react';
import { RequestError } from '@/data/manager/errors';
import { autoAuthenticate } from '@/data/store/accounts';
import { t } from '@/i18n';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { API_VERSION_NOT_SUPPORTED_STATUS_CODE, useModifiers } from '@/shell/requests';
import { MessagePage } from '@/ui/pages/MessagePage';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { useUpdateCheck } from '../update/useUpdateCheck';
import { useEventually } from './useEventually';

/** The token is void, or this version of the app is: there is nothing more to learn about the session. */
const isFinal = (error: unknown) =>
  error instanceof RequestError && [401, API_VERSION_NOT_SUPPORTED_STATUS_CODE].includes(error.data.status!);

const DisconnectedPage = () => {
  useEffect(launchSplash.hide, []);
  return <MessagePage heading={t('screen.disconnectedLabel')} />;
};

/** Holds the screens back until it is known whether the session that the phone has kept still holds. */
export const SessionGate = ({ children }: { children: ReactNode }) => {
  const { isConnected } = useNetInfo();
  const { modify } = useModifiers([autoAuthenticate]);
  const isKnown = useEventually(async () => {
    try {
      await modify('autoAuthenticate');
    } catch (error) {
      if (!isFinal(error)) throw error;
    } finally {
      // Whatever came of it: no message can be seen below it.
      launchSplash.hide();
    }
  });
  useUpdateCheck(isKnown);

  if (isKnown) return children;
  return isConnected ? <SplashLoadingPage /> : <DisconnectedPage />;
};
