import { PixelRatio } from 'react-native';

/** How many times larger than usual the user wants texts. */
export const wantedTextScale = PixelRatio.getFontScale();

export const systemScalesTexts: boolean = true;
