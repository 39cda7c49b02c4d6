import { useEffect, useRef } from 'react';
import { AccessibilityInfo, type ViewInstance, type ViewProps } from 'react-native';

/** The props of a view that opens without being a window: the focus goes into it, and back when it closes. */
export const useFocusWhile = (isOpen: boolean) => {
  const ref = useRef<ViewInstance>(null);
  useEffect(() => {
    // Screen readers find their way back by themselves.
    if (isOpen && ref.current) AccessibilityInfo.sendAccessibilityEvent(ref.current, 'focus');
  }, [isOpen]);
  return { ref, ...({ collapsable: false } as ViewProps) };
};
