import { StyleSheet } from 'react-native';
import { CV_UI_COLORS, fontFamilies, fontSizes, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

export const sponsorshipStyles = StyleSheet.create({
  page: { gap: moderateScale(12), padding: moderateScale(20), paddingBottom: moderateScale(30) },
  title: { fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XLLX, textAlign: 'center' },
  subtitle: {
    marginTop: moderateScale(8),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XLX,
    color: CV_UI_COLORS.EMPHASIS,
  },
  text: { fontSize: fontSizes.XL },
  bold: { fontFamily: fontFamilies.MAIN_BOLD },
});
