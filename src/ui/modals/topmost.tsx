import { type ReactNode, use, useEffect, useId, useSyncExternalStore } from 'react';
import { defineContext } from '@/data/manager/contexts';
import { useCover } from '@/shell/visits';

/** What has to be seen whatever is open. Nothing can lie over a window of the system, so the topmost one draws it. */
export const AboveAllContext = defineContext<ReactNode>(null);

let openWindows: readonly string[] = [];
const listeners = new Set<() => void>();
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};
const setOpenWindows = (ids: readonly string[]) => {
  openWindows = ids;
  for (const listener of listeners) listener();
};

const useAboveAll = (windowId: string | undefined) => {
  const isTopmost = useSyncExternalStore(subscribe, () => openWindows.at(-1) === windowId);
  return isTopmost && use(AboveAllContext);
};

export const AboveScreens = () => useAboveAll(undefined);

/** Stands in a window for as long as that is open. */
export const AboveWindow = () => {
  const id = useId();
  useCover();
  useEffect(() => {
    setOpenWindows([...openWindows, id]);
    return () => setOpenWindows(openWindows.filter((other) => other !== id));
  }, [id]);
  return useAboveAll(id);
};
