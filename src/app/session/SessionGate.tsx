import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { RequestError } from '@/data/manager/errors';
import { autoAuthenticate } from '@/data/store/accounts';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { useModifiers } from '@/shell/requests';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';

/** The service has answered: the session is void, or this version of the app is too old for it. */
const isAnswer = (error: unknown) =>
  error instanceof RequestError && (error.data.status === 401 || error.data.status === 426);

/** Opens the app when it is known whether the session that the phone has kept still holds. */
export const SessionGate = ({ children }: { children: ReactNode }) => {
  const { isConnected } = useNetInfo();
  const { modify } = useModifiers([autoAuthenticate]);
  const [isOpen, setIsOpen] = useState(false);

  const authenticate = useCallback(async () => {
    try {
      await modify('autoAuthenticate');
      setIsOpen(true);
    } catch (error) {
      if (isAnswer(error)) setIsOpen(true);
      else throw error;
    } finally {
      launchSplash.hide();
    }
  }, [modify]);

  useEffect(() => {
    if (isConnected && !isOpen) void authenticate();
  }, [isConnected, isOpen, authenticate]);

  return isOpen ? children : <SplashLoadingPage />;
};
