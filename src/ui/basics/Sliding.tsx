import { type ComponentProps, useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { getDrawnShift } from '@/platform/nativeDriver';
import { prefersReducedMotion } from '@/platform/reducedMotion';
import { moveTo } from './motion';

/** In milliseconds. The end of a touch isn't told when what was touched has gone. */
const LONGEST_HOLD = 1000;
/** Browsers look for what was tapped a moment after the finger has left. */
const AFTER_TOUCH = 50;

interface SlidingProps extends Omit<ComponentProps<typeof Animated.View>, 'style'> {
  axis: 'x' | 'y';
  from: number;
  to: number;
  duration?: number;
  onArrived?: () => void;
}

/** Fills its place and slides. It stands still under a finger: a button that moves on would lose the press. */
export const Sliding = ({ axis, from, to, duration, onArrived, ...props }: SlidingProps) => {
  const [slide] = useState(() => {
    const start = prefersReducedMotion() ? to : from;
    return { offset: new Animated.Value(start), restsAt: start as number | undefined };
  });
  const moveOn = (delay = 0) => {
    if (slide.restsAt === to) return;
    slide.restsAt = undefined;
    moveTo(slide.offset, to, { duration, delay }).start(({ finished }) => {
      if (!finished) return;
      slide.restsAt = to;
      onArrived?.();
    });
  };
  const leaveFor = useEffectEvent((_place: number) => moveOn());
  useEffect(() => leaveFor(to), [to]);

  const hold = (event: Parameters<typeof getDrawnShift>[0]) => {
    const drawn = getDrawnShift(event);
    if (drawn !== undefined && drawn !== to) {
      slide.offset.setValue(drawn);
      slide.restsAt = undefined;
    }
    moveOn(LONGEST_HOLD);
  };
  const release = () => moveOn(AFTER_TOUCH);
  const transform = [axis === 'x' ? { translateX: slide.offset } : { translateY: slide.offset }];
  return (
    <Animated.View
      {...props}
      onTouchStart={hold}
      onTouchEnd={release}
      onTouchCancel={release}
      onPointerDown={hold}
      onPointerUp={release}
      style={[styles.view, { transform }]}
    />
  );
};

const styles = StyleSheet.create({ view: { flex: 1 } });
