import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { userBuzzsRoute } from '@/shell/routes';
import { Icon } from '../basics/Icon';
import { RouteLink } from '../basics/RouteLink';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, circle, fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;
const MOST_SHOWN = 99;

interface BuzzLinkProps {
  unseenBuzzCount?: number;
  color: string;
}

/** The bell that leads to the buzzes, with the number of those that the user has not seen. */
export const BuzzLink = ({ unseenBuzzCount = 0, color }: BuzzLinkProps) => {
  const isShort = unseenBuzzCount <= MOST_SHOWN;
  const count = isShort ? String(unseenBuzzCount) : `${MOST_SHOWN}+`;
  const label = t('userScreen.buzzLabel');
  return (
    <RouteLink
      to={userBuzzsRoute.getPathname()}
      aria-label={unseenBuzzCount > 0 ? `${label}, ${count}` : label}
      needsConnection
      style={styles.button}
    >
      <Icon name="notifications" size={fontSizes.XXLX} color={color} style={styles.glyph} />
      {unseenBuzzCount > 0 && (
        <View style={styles.bubble}>
          <Text maxFontSizeMultiplier={1} style={[styles.count, !isShort && styles.longCount]}>
            {count}
          </Text>
        </View>
      )}
    </RouteLink>
  );
};

const styles = StyleSheet.create({
  button: { marginLeft: moderateScale(5), marginRight: moderateScale(15) },
  glyph: { marginTop: moderateScale(8), marginRight: moderateScale(8), marginBottom: moderateScale(5) },
  bubble: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    ...circle(fontSizes.LXXL + moderateScale(8)),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY,
  },
  count: { color: CV_UI_COLORS.WHITE, fontSize: fontSizes.LLXL },
  longCount: { fontSize: fontSizes.ML },
});
