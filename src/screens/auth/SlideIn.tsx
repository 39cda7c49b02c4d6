import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Dimensions, StyleSheet } from 'react-native';
import { hasNativeDriver } from '@/platform/nativeDriver';
import { prefersReducedMotion } from '@/platform/reducedMotion';

const DURATION = 300;

/** Comes up from the bottom of the screen when it is first drawn. */
export const SlideIn = ({ children }: { children: ReactNode }) => {
  const { height } = Dimensions.get('window');
  const offset = useRef(new Animated.Value(prefersReducedMotion() ? 0 : height)).current;
  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: DURATION, useNativeDriver: hasNativeDriver }).start();
  }, [offset]);
  return (
    <Animated.View style={[styles.page, { transform: [{ translateY: offset }] }]}>{children}</Animated.View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
