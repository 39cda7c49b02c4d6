import { useEffect, useRef } from 'react';
import { AccessibilityInfo, type PressableProps, type ViewInstance, type ViewProps } from 'react-native';

/** Enough for a button, an entry of its menu and the answer to a question. */
const KEPT_PRESSES = 3;

/** Phones don't tell where a screen reader is. It has been on what was pressed. */
let pressed: ViewInstance[] = [];

/** Notes a control when it is pressed, so that the focus can come back to it. */
export const notingPress = (onPress: PressableProps['onPress']): PressableProps['onPress'] =>
  onPress &&
  ((event) => {
    pressed = [...pressed, event.currentTarget as ViewInstance].slice(-KEPT_PRESSES);
    onPress(event);
  });

const focus = (view: ViewInstance | null | undefined) => {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
};

/** The props of a view that opens without being a window: the focus goes into it, and back when it closes. */
export const useFocusWhile = (isOpen: boolean) => {
  const ref = useRef<ViewInstance>(null);
  useEffect(() => {
    if (!isOpen) return;
    const openers = pressed;
    focus(ref.current);
    return () => focus(openers.findLast((opener) => opener?.isConnected));
  }, [isOpen]);
  return { ref, ...({ collapsable: false } as ViewProps) };
};
