import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { useFocusWhile } from '@/platform/focus';
import { useBackPress } from '@/shell/useBackPress';
import { Icon } from '@/ui/basics/Icon';
import { useMotion } from '@/ui/basics/motion';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;

/** Covers the lists of a project with something else, until it is closed. */
export const PanelLayer = ({ children, onClose }: { children: ReactNode; onClose: () => void }) => {
  useBackPress(onClose);
  const focus = useFocusWhile(true);
  const opacity = useMotion(1, { from: 0 });
  return (
    <Animated.View {...focus} style={[styles.layer, { opacity }]}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        {children}
      </ScrollView>
      <Touchable aria-label={t('accessibility.closeLabel')} style={styles.close} onPress={onClose}>
        <Icon name="close" size={moderateScale(25)} color={THEME_COLORS.TEXT_NORMAL} />
      </Touchable>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: CV_UI_COLORS.WHITE },
  column: { padding: moderateScale(16) },
  close: { position: 'absolute', top: moderateScale(16), right: moderateScale(16) },
});
