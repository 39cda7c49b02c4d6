import type { ReactNode } from 'react';
import { Animated, Dimensions, StyleSheet } from 'react-native';
import { useMotion } from '@/ui/basics/motion';

const DURATION = 300;

/** Comes up from the bottom of the screen when it is first drawn. */
export const SlideIn = ({ children }: { children: ReactNode }) => {
  const { height } = Dimensions.get('window');
  const offset = useMotion(0, { from: height, duration: DURATION });
  return (
    <Animated.View style={[styles.page, { transform: [{ translateY: offset }] }]}>{children}</Animated.View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
