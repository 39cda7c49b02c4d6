import type { ViewStyle } from 'react-native';
import { CV_UI_COLORS, fontSizes, layoutSizes, scaling } from '../theme';

const { COMPLEMENTARY, EMPHASIS, GREY_60, GREY_70, GREY_90, WHITE } = CV_UI_COLORS;
const { moderateScale } = scaling;

interface Look {
  background?: string;
  /** Without one the pill has no border. */
  border?: string;
  content?: string;
}

interface Theme extends Look {
  disabled?: Look;
}

export interface CustomColors {
  customMainColor?: string;
  customSecondaryColor?: string;
}

const greyed: Look = { background: GREY_60, content: WHITE };

export const themes = {
  ACTION: { background: COMPLEMENTARY, content: WHITE, disabled: greyed },
  ACTION_REVERSED: { background: WHITE, border: COMPLEMENTARY, content: COMPLEMENTARY, disabled: greyed },
  ACTION_WITH_BORDER: { background: COMPLEMENTARY, border: WHITE, content: WHITE, disabled: greyed },
  SECONDARY: {
    background: WHITE,
    border: COMPLEMENTARY,
    content: COMPLEMENTARY,
    disabled: { background: GREY_90, border: GREY_70, content: GREY_70 },
  },
  SECONDARY_NO_BORDER: {
    background: WHITE,
    border: WHITE,
    content: COMPLEMENTARY,
    disabled: { background: GREY_60, content: GREY_70 },
  },
  EMPHASIS: { background: EMPHASIS, border: WHITE, content: WHITE },
  EMPHASIS_REVERSED: { background: WHITE, border: WHITE, content: EMPHASIS },
  CUSTOM: ({ customMainColor, customSecondaryColor }: CustomColors) => ({
    background: customMainColor,
    border: customSecondaryColor,
    content: customSecondaryColor,
  }),
  CUSTOM_REVERSED: ({ customMainColor, customSecondaryColor }: CustomColors) => ({
    background: customSecondaryColor,
    border: customMainColor,
    content: customMainColor,
  }),
  CUSTOM_NO_BORDER: ({ customMainColor, customSecondaryColor }: CustomColors) => ({
    background: customMainColor,
    border: customMainColor,
    content: customSecondaryColor,
  }),
} satisfies Record<string, Theme | ((colors: CustomColors) => Theme)>;

export type ButtonTheme = keyof typeof themes;

export const lookOf = (theme: ButtonTheme, colors: CustomColors, disabled: boolean): Look => {
  const chosen = themes[theme];
  const look: Theme = typeof chosen === 'function' ? chosen(colors) : chosen;
  return (disabled && look.disabled) || look;
};

const pill = (height: number, inset: number): ViewStyle => ({
  minHeight: height,
  borderRadius: height / 2,
  paddingHorizontal: moderateScale(inset),
});

export const sizes = {
  S: { pill: pill(layoutSizes.SMALL_INPUT_HEIGHT, 10), fontSize: fontSizes.XL },
  M: { pill: pill(layoutSizes.MEDIUM_TEXT_INPUT_HEIGHT, 15), fontSize: fontSizes.XLX },
  L: { pill: pill(layoutSizes.TEXT_INPUT_HEIGHT, 20), fontSize: fontSizes.XLX },
};

export type ButtonSize = keyof typeof sizes;
