import { useRef } from 'react';
import { Platform } from 'react-native';

/** Android shows the keyboard only for a field whose window is already there. */
const waitsForWindow = Platform.OS === 'android';
const WINDOW_DELAY = 100;

/** Gives the focus to a field of a window that opens: `field` is for the field, `onShow` for the window. */
export const useFocusAtOpening = <Field extends { focus(): void }>(_isOpen: boolean) => {
  const ref = useRef<Field>(null);
  return {
    field: { ref, autoFocus: !waitsForWindow },
    onShow: waitsForWindow ? () => void setTimeout(() => ref.current?.focus(), WINDOW_DELAY) : undefined,
  };
};
