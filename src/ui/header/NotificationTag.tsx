import { StyleSheet, View } from 'react-native';
import { type Glyph, Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, circle, fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;
const { COMPLEMENTARY, WHITE } = CV_UI_COLORS;

interface NotificationTagProps {
  count?: number | string;
  showCount?: boolean;
  /** A Material icon. */
  icon?: Glyph;
}

/** Marks that something waits for the user: with a number, a glyph, or as a mere dot. */
export const NotificationTag = ({ count, showCount = false, icon }: NotificationTagProps) => {
  if (showCount) {
    return (
      <View style={[styles.tag, styles.bubble]}>
        <Text maxFontSizeMultiplier={1} style={styles.count}>
          {count}
        </Text>
      </View>
    );
  }
  if (icon) return <Icon name={icon} size={fontSizes.XXL} color={COMPLEMENTARY} />;
  return <View style={[styles.tag, styles.dot]} />;
};

const styles = StyleSheet.create({
  tag: { alignItems: 'center', justifyContent: 'center', backgroundColor: COMPLEMENTARY },
  bubble: circle(moderateScale(20)),
  dot: circle(moderateScale(12)),
  count: { color: WHITE, fontSize: fontSizes.XL },
});
