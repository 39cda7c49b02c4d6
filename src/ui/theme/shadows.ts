import type { ViewStyle } from 'react-native';
import { scaling } from './scaling';
import { THEME_COLORS } from './themeColors';

const { moderateScale } = scaling;

export const shadowStyle: ViewStyle = {
  shadowOpacity: 0.55,
  shadowOffset: { width: 0, height: 0 },
  shadowRadius: 3,
  elevation: 5,
  shadowColor: THEME_COLORS.BLACK,
};

export const lightShadowStyle: ViewStyle = {
  shadowOpacity: 0.5,
  shadowOffset: { width: 0, height: moderateScale(2) },
  shadowRadius: moderateScale(4),
  elevation: 3,
  shadowColor: THEME_COLORS.GREY_77,
};

export const headerShadowStyle: ViewStyle = {
  shadowOpacity: 1,
  shadowOffset: { width: 0, height: 0 },
  shadowRadius: moderateScale(4),
  elevation: 2,
  shadowColor: THEME_COLORS.GREY_77,
};

export const taskShadowStyle: ViewStyle = {
  shadowOpacity: 0.19,
  shadowOffset: { width: 0, height: moderateScale(1) },
  shadowRadius: moderateScale(2),
  elevation: 2,
  shadowColor: THEME_COLORS.BLACK,
};
