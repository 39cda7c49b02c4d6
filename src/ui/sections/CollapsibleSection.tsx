import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Glyph, Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '../theme';

const { moderateScale } = scaling;

interface CollapsibleSectionProps {
  /** A Material icon before the title. */
  icon?: Glyph;
  title: string;
  count?: number;
  isOpen: boolean;
  /** The owner opens and closes it. */
  onPress: () => void;
  labelColor?: string;
  content: ReactNode;
  /** The last section of a screen has no line below it. */
  isLast?: boolean;
}

export const CollapsibleSection = ({
  icon,
  title,
  count,
  isOpen,
  onPress,
  labelColor = THEME_COLORS.TEXT_NORMAL,
  content,
  isLast = false,
}: CollapsibleSectionProps) => (
  <View style={!isLast && styles.line}>
    <Touchable aria-expanded={isOpen} onPress={onPress} style={styles.header}>
      {icon && <Icon name={icon} size={fontSizes.XXL} color={labelColor} style={styles.icon} />}
      <Text style={[styles.title, { color: labelColor }]}>
        {count === undefined ? title : `${title} (${count})`}
      </Text>
      <Icon
        name={isOpen ? 'expand-less' : 'expand-more'}
        size={fontSizes.XXXL}
        color={THEME_COLORS.TEXT_NORMAL}
      />
    </Touchable>
    {isOpen && content}
  </View>
);

const styles = StyleSheet.create({
  line: { borderBottomWidth: 0.5, borderBottomColor: CV_UI_COLORS.GREY_90 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginLeft: moderateScale(10),
    paddingTop: moderateScale(25),
    paddingBottom: moderateScale(20),
    paddingRight: moderateScale(15),
  },
  icon: { marginLeft: moderateScale(10) },
  title: {
    flex: 1,
    fontSize: fontSizes.XLX,
    paddingLeft: moderateScale(10),
    paddingRight: moderateScale(30),
  },
});
