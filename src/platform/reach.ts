import { useState } from 'react';
import type { Insets, LayoutChangeEvent, ViewProps } from 'react-native';
import { TOUCH_SIZE } from './touchSize';

/** The props that let something small be touched in 44 points each way, without taking more room. */
export const useReach = (onLayout: ViewProps['onLayout']): Pick<ViewProps, 'onLayout' | 'hitSlop'> => {
  const [hitSlop, setHitSlop] = useState<Insets>();
  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    const { width, height } = event.nativeEvent.layout;
    const [x, y] = [width, height].map((size) => Math.max(0, (TOUCH_SIZE - size) / 2));
    if (x !== (hitSlop?.left ?? 0) || y !== (hitSlop?.top ?? 0))
      setHitSlop({ left: x, right: x, top: y, bottom: y });
  };
  return { hitSlop, onLayout: measure };
};
