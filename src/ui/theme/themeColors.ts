import { CV_UI_COLORS } from '@/data/model/colors';

const customBlack = (alpha: string) => `hsla(199, 100%, 12%, ${alpha})`;

export const THEME_COLORS = {
  BLACK: 'hsl(0, 0%, 0%)',
  CUSTOM_BLACK: 'hsl(199, 100%, 12%)',
  CUSTOM_BLACK_8: customBlack('0.08'),
  CUSTOM_BLACK_15: customBlack('0.15'),
  CUSTOM_BLACK_30: customBlack('0.30'),
  CUSTOM_BLACK_35: customBlack('0.35'),
  CUSTOM_BLACK_40: customBlack('0.40'),
  CUSTOM_BLACK_50: customBlack('0.50'),
  CUSTOM_BLACK_70: customBlack('0.70'),
  CUSTOM_BLACK_90: customBlack('0.90'),
  NAVY_BLUE: 'hsl(208, 58%, 31%)',
  WHITE_12: 'hsla(0, 100%, 100%, 0.12)',
  GREY_95_35: 'hsla(216, 19%, 95%, 0.35)',
  GREY_85_12: 'hsla(0, 0%, 85%, 0.12)',
  GREY_77: 'hsl(0, 0.0001%, 77%)',
  GREY_12_BACKDROP: customBlack('0.3'),
  ORANGE: 'hsl(30, 100%, 60%)',
  ORANGE_EXTRA_SOFT: 'hsla(31, 100%, 82%, 0.5)',
  GREEN_EXTRA_SOFT: 'hsla(83, 54%, 80%, 0.5)',
  VERY_DARK_BLUE: 'hsl(199, 100%, 12.4%)',
  TRANSPARENT: 'transparent',
  INPUT_BORDER_COLOR: customBlack('0.35'),
  INPUT_SELECTED_BORDER_COLOR: CV_UI_COLORS.EMPHASIS,
  TEXT_NORMAL: 'hsl(199, 100%, 12%)',
  /** The lightest grey that has a contrast of 4.5 to 1 on all our light grounds. */
  TEXT_MUTED: customBlack('0.66'),
  TEXT_SECONDARY: customBlack('0.35'),
  TEXT_SECONDARY_INACTIVE: customBlack('0.15'),
  TEXT_INACTIVE: customBlack('0.40'),
  TEXT_LABEL: CV_UI_COLORS.EMPHASIS,
  LINK_SECONDARY: customBlack('0.35'),
  ICON_SECONDARY: customBlack('0.15'),
  MODAL_BG_OPACITY: customBlack('0.30'),
  LOADING_VEIL: 'rgba(128, 128, 128, 0.5)',
  SELECTED_TEXT_INPUT: CV_UI_COLORS.EMPHASIS,
  SEPARATOR: customBlack('0.08'),
  OFF_PERIOD: 'hsla(204, 7%, 86%, 0.35)',
  EXTERNAL_PERIOD: 'rgb(0, 164, 239)',
} as const;

/** For what can't be used at the moment and has no colours of its own for that. */
export const unusableStyle = { opacity: 0.5 } as const;
