import { useEffect, useState } from 'react';
import { RequestError } from '@/data/manager/errors';
import { autoAuthenticate } from '@/data/store/accounts';
import { onForeground } from '@/platform/foreground';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { logError } from '@/shell/logError';
import { API_VERSION_NOT_SUPPORTED_STATUS_CODE, useModifiers } from '@/shell/requests';

const FIRST_DELAY = 2000;
const LONGEST_DELAY = 60_000;

/** With these the user has been offered a reload, which begins anew. */
const statusesWithReload = [502, 503, 504];
/** With these the service has said all there is to say about the session. */
const finalStatuses = [401, API_VERSION_NOT_SUPPORTED_STATUS_CODE];

/** Signs in with the token that the phone has kept. True once it is known whether there is a session. */
export const useKeptSession = () => {
  const { isConnected } = useNetInfo();
  const { modify } = useModifiers([autoAuthenticate]);
  const [isKnown, setIsKnown] = useState(false);
  const [attempts, setAttempts] = useState(0);

  useEffect(() => {
    if (isKnown || !isConnected) return;
    const tryAgain = () => setAttempts(attempts + 1);
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isCurrent = true;

    const authenticate = async () => {
      try {
        await modify('autoAuthenticate');
        setIsKnown(true);
      } catch (error) {
        const status = error instanceof RequestError ? error.data.status : undefined;
        if (finalStatuses.includes(status!)) return setIsKnown(true);
        logError(error);
        if (!isCurrent || statusesWithReload.includes(status!)) return;
        timer = setTimeout(tryAgain, Math.min(FIRST_DELAY * 2 ** attempts, LONGEST_DELAY));
      } finally {
        // Whatever came of it: messages can't be seen below it.
        launchSplash.hide();
      }
    };

    void authenticate();
    const stopListening = onForeground(tryAgain);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
      stopListening();
    };
  }, [isKnown, isConnected, attempts, modify]);

  return isKnown;
};
