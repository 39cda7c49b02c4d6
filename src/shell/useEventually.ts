import { useEffect, useEffectEvent, useState } from 'react';
import { reasonOf } from '@/data/manager/errors';
import { onForeground } from '@/platform/foreground';
import { useNetInfo } from './connectivity';
import { useGlobalMessage } from './globalMessage';
import { logError } from './logError';

const FIRST_DELAY = 2000;
const LONGEST_DELAY = 60_000;

/** Sends what the app can't go on without, again and again until it succeeds. */
export const useEventually = (request: () => Promise<unknown>) => {
  const { isConnected } = useNetInfo();
  const globalMessage = useGlobalMessage();
  const [isDone, setIsDone] = useState(false);
  const [isRunning, setIsRunning] = useState(false);
  const [failures, setFailures] = useState(0);
  const [wasAway, setWasAway] = useState(false);

  const attempt = async () => {
    if (isRunning || isDone) return;
    setIsRunning(true);
    try {
      await request();
      // The message that the service is away would stay for ever.
      if (wasAway) globalMessage.close();
      setIsDone(true);
    } catch (error) {
      logError(error);
      if (reasonOf(error) === 'away') setWasAway(true);
      setFailures((count) => count + 1);
    }
    setIsRunning(false);
  };
  const attemptOnline = useEffectEvent(attempt);
  useEffect(() => {
    if (!isConnected || isDone) return;
    attemptOnline();
    return onForeground(attemptOnline);
  }, [isConnected, isDone]);
  useEffect(() => {
    if (!isConnected || isDone || failures === 0) return;
    const timer = setTimeout(attemptOnline, Math.min(FIRST_DELAY * 2 ** (failures - 1), LONGEST_DELAY));
    return () => clearTimeout(timer);
  }, [isConnected, isDone, failures]);

  return { isDone, hasFailed: failures > 0, isRunning, attempt };
};
export type Attempts = ReturnType<typeof useEventually>;
