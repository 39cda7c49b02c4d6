import { StyleSheet, Text as SystemText, type TextProps } from 'react-native';
import { fontFamilies, THEME_COLORS } from '../theme';

/** Every text of the client: the system's own, in the main font. */
export const Text = ({ style, ...props }: TextProps) => (
  <SystemText style={[styles.text, style]} {...props} />
);

const styles = StyleSheet.create({
  text: { fontFamily: fontFamilies.MAIN, color: THEME_COLORS.TEXT_NORMAL },
});
