import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { systemScalesTexts } from '@/platform/textSize';
import { scaling } from '../theme';

export const isScaledByHand = !systemScalesTexts && scaling.textScale > 1;

/** The sizes of a text as the user wants them, where the system doesn't see to that. */
export const scaleByHand = (style: StyleProp<TextStyle>, usualSize: number | undefined, most: number) => {
  const { fontSize = usualSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  const scale = Math.min(scaling.textScale, most);
  return { fontSize: fontSize && fontSize * scale, lineHeight: lineHeight && lineHeight * scale };
};
