import { useEffect, useEffectEvent, useState } from 'react';
import { RequestError } from '@/data/manager/errors';
import { onForeground } from '@/platform/foreground';
import { useNetInfo } from '@/shell/connectivity';
import { logError } from '@/shell/logError';

const FIRST_DELAY = 2000;
const LONGEST_DELAY = 60_000;

/** With these the user is offered a reload, which begins anew. */
const statusesWithReload = [502, 503, 504];
const isLeftToUser = (error: unknown) =>
  error instanceof RequestError && statusesWithReload.includes(error.data.status!);

/** Sends what the app can't go on without, again and again until it succeeds. True from then on. */
export const useEventually = (request: () => Promise<unknown>) => {
  const { isConnected } = useNetInfo();
  const [isDone, setIsDone] = useState(false);
  const [attempts, setAttempts] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);

  const send = useEffectEvent(async () => {
    try {
      await request();
      setIsDone(true);
    } catch (error) {
      logError(error);
      setHasFailed(!isLeftToUser(error));
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt sends it again
  useEffect(() => {
    if (isConnected && !isDone) void send();
  }, [isConnected, isDone, attempts]);

  useEffect(() => {
    if (!hasFailed || isDone) return;
    const tryAgain = () => {
      setHasFailed(false);
      setAttempts(attempts + 1);
    };
    const timer = setTimeout(tryAgain, Math.min(FIRST_DELAY * 2 ** attempts, LONGEST_DELAY));
    const stopListening = onForeground(tryAgain);
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [hasFailed, isDone, attempts]);

  return isDone;
};
