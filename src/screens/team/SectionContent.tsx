import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scaling } from '@/ui/theme';

const { moderateScale } = scaling;

/** What an open section holds, one thing under the other. */
export const SectionContent = ({ children }: { children: ReactNode }) => (
  <View style={styles.content}>{children}</View>
);

const styles = StyleSheet.create({
  content: { gap: moderateScale(12), paddingHorizontal: moderateScale(20), paddingBottom: moderateScale(20) },
});
