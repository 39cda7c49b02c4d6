import { useEffect, useEffectEvent, useRef } from 'react';
import { onForeground } from '@/platform/foreground';
import { useNetInfo } from './connectivity';

/** Calls back when the connection returns, and when the app comes back with one. */
export const useComeback = (callback: (() => void) | undefined) => {
  const { isConnected } = useNetInfo();
  const wasConnected = useRef(isConnected);
  const isWanted = callback !== undefined;
  const call = useEffectEvent(() => callback?.());
  useEffect(() => {
    if (isConnected && !wasConnected.current) call();
    wasConnected.current = isConnected;
  }, [isConnected]);
  useEffect(() => (isConnected && isWanted ? onForeground(call) : undefined), [isConnected, isWanted]);
};
