import { useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { catchFocus } from '@/platform/focus';

/** The `ref` of what gets the focus when something ends and takes the control along that had it. */
export const useFocusAfter = (isGoingOn: boolean) => {
  const ref = useRef<ViewInstance>(null);
  const wasGoingOn = useRef(isGoingOn);
  useEffect(() => {
    if (wasGoingOn.current && !isGoingOn) catchFocus(ref.current);
    wasGoingOn.current = isGoingOn;
  }, [isGoingOn]);
  return ref;
};
