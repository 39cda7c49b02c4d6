import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Glyph, Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '../theme';

const { moderateScale } = scaling;

interface EmptyStateProps {
  icon?: Glyph;
  /** In place of an icon. */
  picture?: ReactNode;
  title: string;
  detail?: string;
}

/** Says that there is nothing, in the place of a list. Not for one that is loading or has failed. */
export const EmptyState = ({ icon, picture, title, detail }: EmptyStateProps) => (
  <View role="status" style={styles.page}>
    {icon ? <Icon name={icon} size={moderateScale(100)} color={CV_UI_COLORS.GREY_74} /> : picture}
    <Text style={styles.title}>{title}</Text>
    {detail && <Text style={styles.detail}>{detail}</Text>}
  </View>
);

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: moderateScale(10),
    padding: moderateScale(25),
  },
  title: { fontSize: fontSizes.XLLX, color: CV_UI_COLORS.GREY_30, textAlign: 'center' },
  detail: { fontSize: fontSizes.LXXXL, color: THEME_COLORS.TEXT_MUTED, textAlign: 'center' },
});
