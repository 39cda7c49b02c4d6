import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { moveTo } from '@/ui/basics/motion';

const DURATION = 150;

interface SlidingRowProps {
  top: number;
  height: number;
  isHidden: boolean;
  children: ReactNode;
}

/** A row that slides to its place when it gives way to another one. */
export const SlidingRow = ({ top, height, isHidden, children }: SlidingRowProps) => {
  const [place] = useState(() => new Animated.Value(top));
  useEffect(() => {
    if (isHidden) return place.setValue(top);
    const slide = moveTo(place, top, { duration: DURATION });
    slide.start();
    return () => slide.stop();
  }, [place, top, isHidden]);
  return (
    <Animated.View
      style={[styles.row, { height, opacity: isHidden ? 0 : 1, transform: [{ translateY: place }] }]}
    >
      {children}
    </Animated.View>
  );
};

const styles = StyleSheet.create({ row: { position: 'absolute', top: 0, left: 0, right: 0 } });
