import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useMotion } from '../basics/motion';

interface SlidingRowProps {
  top: number;
  height: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row that slides to its place when others come, go or pass it. */
export const SlidingRow = ({ top, height, style, children }: SlidingRowProps) => {
  const translateY = useMotion(top, { duration: 150 });
  return (
    <Animated.View style={[styles.row, { height, transform: [{ translateY }] }, style]}>
      {children}
    </Animated.View>
  );
};

const styles = StyleSheet.create({ row: { position: 'absolute', top: 0, left: 0, right: 0 } });
