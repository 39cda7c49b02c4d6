import { use } from 'react';
import { StyleSheet, Text as SystemText, type TextProps } from 'react-native';
import { defineContext } from '@/data/manager/contexts';
import { fontFamilies, LARGEST_TEXT_SCALE, THEME_COLORS } from '../theme';
import { isScaledByHand, scaleByHand } from './textScaling';

const SYSTEM_SIZE = 14;
const IsInText = defineContext(false);

/**
 * Every text of the client: the system's own, in the main font, as large as the user wants it. What has to fit into a
 * small circle says `maxFontSizeMultiplier={1}`.
 */
export const Text = ({ style, maxFontSizeMultiplier, ...props }: TextProps) => {
  const most = maxFontSizeMultiplier ?? LARGEST_TEXT_SCALE;
  if (!isScaledByHand)
    return <SystemText style={[styles.text, style]} maxFontSizeMultiplier={most} {...props} />;
  const sizes = scaleByHand(style, use(IsInText) ? undefined : SYSTEM_SIZE, most);
  return (
    <IsInText value>
      <SystemText style={[styles.text, style, sizes]} {...props} />
    </IsInText>
  );
};

const styles = StyleSheet.create({
  text: { fontFamily: fontFamilies.MAIN, color: THEME_COLORS.TEXT_NORMAL },
});
