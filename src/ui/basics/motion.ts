import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver } from '@/platform/nativeDriver';
import { prefersReducedMotion } from '@/platform/reducedMotion';

interface Motion {
  duration?: number;
  /** Widths and heights are out of reach of the system's own animations. */
  changesLayout?: boolean;
}

/** Every movement of the client. For those who want none, it is at its end at once. */
export const moveTo = (
  value: Animated.Value,
  toValue: number,
  {
    duration = 200,
    delay,
    easing = Easing.out(Easing.cubic),
    changesLayout,
  }: Motion & { delay?: number; easing?: (time: number) => number } = {},
) =>
  Animated.timing(value, {
    toValue,
    duration: prefersReducedMotion() ? 0 : duration,
    delay,
    easing,
    useNativeDriver: hasNativeDriver && !changesLayout,
    isInteraction: false,
  });

/** A value that moves to wherever the target is. It starts there, or at `from`. */
export const useMotion = (
  target: number,
  { from = target, duration, changesLayout }: Motion & { from?: number } = {},
) => {
  const [state] = useState(() => {
    const start = prefersReducedMotion() ? target : from;
    return { value: new Animated.Value(start), target: start };
  });
  useEffect(() => {
    if (state.target === target) return;
    state.target = target;
    moveTo(state.value, target, { duration, changesLayout }).start();
  }, [state, target, duration, changesLayout]);
  return state.value;
};
