import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fontSizes, scaling } from '../theme';
import { Text } from './Text';

/** One indented point of a list in running text. */
export const Bullet = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>
    <Text aria-hidden style={styles.text}>
      •
    </Text>
    <Text style={[styles.text, styles.words]}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scaling.moderateScale(10), paddingLeft: scaling.moderateScale(15) },
  text: { fontSize: fontSizes.XL },
  words: { flex: 1 },
});
