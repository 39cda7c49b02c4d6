import type { ComponentProps } from 'react';
import { Text as NativeText } from 'react-native';
import { fontFamilies } from './theme/fonts';

const mainFont = { fontFamily: fontFamilies.MAIN };

/** A text in the app's font, unless its own style names another. */
export const Text = ({ style, ...props }: ComponentProps<typeof NativeText>) => (
  <NativeText {...props} style={[mainFont, style]} />
);
