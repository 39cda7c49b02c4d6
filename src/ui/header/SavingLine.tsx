import { useEffect, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n';
import { prefersReducedMotion } from '@/platform/reducedMotion';
import { useIsSaving } from '@/shell/requests';
import { moveTo } from '../basics/motion';
import { CV_UI_COLORS } from '../theme';

/** What is saved sooner needs no sign. */
const DELAY = 400;
const SWEEP_DURATION = 1200;

/** A thin line that moves for as long as saving is slow. */
export const SavingLine = () => (useIsSaving() ? <Line /> : null);

const Line = () => {
  const { width } = useWindowDimensions();
  const [isSlow, setIsSlow] = useState(false);
  const [translateX] = useState(() => new Animated.Value(prefersReducedMotion() ? 0 : -width));
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), DELAY);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    if (!isSlow || prefersReducedMotion()) return;
    const sweep = Animated.loop(moveTo(translateX, width, { duration: SWEEP_DURATION }));
    sweep.start();
    return () => sweep.stop();
  }, [isSlow, translateX, width]);

  if (!isSlow) return null;
  return (
    <View role="progressbar" aria-label={t('accessibility.savingLabel')} style={styles.track}>
      <Animated.View style={[styles.line, { transform: [{ translateX }] }]} />
    </View>
  );
};

const styles = StyleSheet.create({
  track: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 3,
    overflow: 'hidden',
    pointerEvents: 'none',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY_LIGHT,
  },
  line: { flex: 1, backgroundColor: CV_UI_COLORS.COMPLEMENTARY },
});
