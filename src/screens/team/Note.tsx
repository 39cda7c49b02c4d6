import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/basics/Text';
import { fontFamilies, fontSizes, THEME_COLORS } from '@/ui/theme';

/** A quiet line: how things stand, or that there is nothing. */
export const Note = ({ children }: { children: ReactNode }) => <Text style={styles.note}>{children}</Text>;

const styles = StyleSheet.create({
  note: {
    fontFamily: fontFamilies.MAIN_ITALIC,
    fontSize: fontSizes.XL,
    color: THEME_COLORS.TEXT_MUTED,
    textAlign: 'center',
  },
});
