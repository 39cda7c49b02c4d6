import { type ReactNode, useEffect } from 'react';
import { RequestError } from '@/data/manager/errors';
import { autoAuthenticate, clearSession, getUser } from '@/data/store/accounts';
import { t } from '@/i18n';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { API_VERSION_NOT_SUPPORTED_STATUS_CODE, useModifiers, useSelectors } from '@/shell/requests';
import { MessagePage } from '@/ui/pages/MessagePage';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { useUpdateCheck } from '../update/useUpdateCheck';
import { useEventually } from './useEventually';

const TOKEN_IS_VOID = 401;

/** The token is void, or this version of the app is: there is nothing more to learn about the session. */
const isFinal = (error: unknown): error is RequestError =>
  error instanceof RequestError &&
  [TOKEN_IS_VOID, API_VERSION_NOT_SUPPORTED_STATUS_CODE].includes(error.data.status!);

const DisconnectedPage = () => {
  useEffect(launchSplash.hide, []);
  return <MessagePage heading={t('screen.disconnectedLabel')} />;
};

/** Holds the screens back until it is known whether the session that the phone has kept still holds. */
export const SessionGate = ({ children }: { children: ReactNode }) => {
  const { isConnected } = useNetInfo();
  const { id: userId } = useSelectors([getUser()]).user;
  const { modify } = useModifiers([autoAuthenticate, clearSession]);
  const isKnown = useEventually(async () => {
    try {
      await modify('autoAuthenticate');
    } catch (error) {
      if (!isFinal(error)) throw error;
      // Created anew by a reload, the gate finds the user whose session has ended meanwhile.
      if (userId && error.data.status === TOKEN_IS_VOID) await modify('clearSession');
    } finally {
      // Whatever came of it: no message can be seen below it.
      launchSplash.hide();
    }
  });
  useUpdateCheck(isKnown);

  if (isKnown) return children;
  return isConnected ? <SplashLoadingPage /> : <DisconnectedPage />;
};
