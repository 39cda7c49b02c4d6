import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { isFrench, t } from '@/i18n';
import { userBuzzsRoute } from '@/shell/routes';
import { getEnvVariable } from '@/shell/settings';
import { Icon } from '../basics/Icon';
import { openAddress } from '../basics/openAddress';
import { RouteLink } from '../basics/RouteLink';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;
const MOST_SHOWN = 99;

const openHelp = async () => {
  const address = getEnvVariable(isFrench() ? 'HELP_RESOURCES_URL_FR' : 'HELP_RESOURCES_URL_EN');
  if (address) await openAddress(address);
};

/** The ways to the buzzes and to the help pages. */
export const UserMenu = ({ unseenBuzzCount = 0, color }: { unseenBuzzCount?: number; color: string }) => {
  const isShort = unseenBuzzCount <= MOST_SHOWN;
  const count = isShort ? String(unseenBuzzCount) : `${MOST_SHOWN}+`;
  const buzzLabel = t('userScreen.buzzLabel');
  return (
    <View style={styles.menu}>
      <RouteLink
        to={userBuzzsRoute.getPathname()}
        aria-label={unseenBuzzCount > 0 ? `${buzzLabel} (${count})` : buzzLabel}
        style={styles.button}
      >
        <Icon name="notifications" size={fontSizes.XXLX} color={color} style={styles.glyph} />
        {unseenBuzzCount > 0 && (
          <View style={styles.bubble}>
            <Text style={[styles.count, !isShort && styles.longCount]}>{count}</Text>
          </View>
        )}
      </RouteLink>
      <Touchable aria-label={t('userScreen.helpLabel')} style={styles.button} onPress={openHelp}>
        <Icon name="help" size={fontSizes.XXLX} color={color} style={styles.glyph} />
      </Touchable>
    </View>
  );
};

const bubbleSize = fontSizes.LXXL + moderateScale(8);

const styles = StyleSheet.create({
  menu: { flexDirection: 'row' },
  button: { marginLeft: moderateScale(5), marginRight: moderateScale(15) },
  glyph: { marginTop: moderateScale(8), marginRight: moderateScale(8), marginBottom: moderateScale(5) },
  bubble: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: bubbleSize,
    height: bubbleSize,
    borderRadius: bubbleSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY,
  },
  count: { color: CV_UI_COLORS.WHITE, fontSize: fontSizes.LLXL },
  longCount: { fontSize: fontSizes.ML },
});
