import { StyleSheet } from 'react-native';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, fontSizes, layoutSizes, NAME_LINES, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;

interface MenuEntryProps {
  label: string;
  /** A Material icon. */
  icon: Glyph;
  isHighlighted?: boolean;
  /** Where the entry leads, if it leads anywhere. */
  to?: string;
  onPress?: () => void;
}

/** A row of the user menu. */
export const MenuEntry = ({ label, icon, isHighlighted = false, to, onPress }: MenuEntryProps) => {
  const color = isHighlighted ? CV_UI_COLORS.WHITE : THEME_COLORS.TEXT_NORMAL;
  const row = {
    style: [styles.row, isHighlighted && styles.highlighted],
    children: (
      <>
        <Icon name={icon} size={fontSizes.XXLX} color={color} />
        <Text numberOfLines={NAME_LINES} style={[styles.label, { color }]}>
          {label}
        </Text>
      </>
    ),
  };
  return to === undefined ? <Touchable {...row} onPress={onPress} /> : <RouteLink {...row} to={to} />;
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(15),
    minHeight: layoutSizes.TEXT_INPUT_HEIGHT,
    paddingHorizontal: moderateScale(20),
    borderBottomWidth: 1,
    borderBottomColor: CV_UI_COLORS.GREY_90,
  },
  highlighted: { backgroundColor: CV_UI_COLORS.COMPLEMENTARY },
  label: { flexShrink: 1, fontSize: fontSizes.XLX },
});
