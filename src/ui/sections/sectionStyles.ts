import { StyleSheet } from 'react-native';
import { CV_UI_COLORS, fontFamilies, fontSizes, scaling, THEME_COLORS } from '../theme';

const { moderateScale } = scaling;

export const SECTION_MARGIN = moderateScale(25);

export const sectionStyles = StyleSheet.create({
  sectionContainerSeparator: { borderBottomWidth: 0.5, borderBottomColor: CV_UI_COLORS.GREY_90 },
  sectionContainerPaddingBottom: { paddingBottom: SECTION_MARGIN },
  sectionContainerPaddingTop: { paddingTop: SECTION_MARGIN },
  sectionContainerCollapseIcon: {
    fontSize: fontSizes.XXXL,
    color: THEME_COLORS.TEXT_NORMAL,
    marginRight: moderateScale(10),
  },
  sectionContent: { paddingHorizontal: SECTION_MARGIN },
  sectionLabelContainer: { flexDirection: 'row', alignItems: 'center', padding: SECTION_MARGIN },
  sectionLabelFitContainer: { flex: 1 },
  sectionLabel: {
    textAlign: 'center',
    color: THEME_COLORS.TEXT_NORMAL,
    fontFamily: fontFamilies.MAIN_EXTRALIGHT,
    fontSize: fontSizes.XLLX,
  },
});

/** A white card. */
export const { boxStyle } = StyleSheet.create({
  boxStyle: {
    backgroundColor: CV_UI_COLORS.WHITE,
    borderRadius: moderateScale(5),
    padding: moderateScale(15),
    borderWidth: 1,
    borderColor: CV_UI_COLORS.GREY_90,
  },
});
