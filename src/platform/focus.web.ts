import { useEffect, useRef } from 'react';
import type { PressableProps, ViewInstance, ViewProps } from 'react-native';

const quietly = { preventScroll: true };

export const notingPress = (onPress: PressableProps['onPress']) => onPress;

export const useFocusWhile = (isOpen: boolean) => {
  const ref = useRef<ViewInstance>(null);
  useEffect(() => {
    const view = ref.current as unknown as HTMLElement | null;
    if (!isOpen || !view) return;
    const opener = document.activeElement as HTMLElement | null;
    view.style.outline = 'none';
    if (!view.contains(opener)) view.focus(quietly);
    return () => {
      const { activeElement, body } = document;
      if (activeElement === body || view.contains(activeElement)) opener?.focus(quietly);
    };
  }, [isOpen]);
  return { ref, ...({ tabIndex: -1 } as ViewProps) };
};
