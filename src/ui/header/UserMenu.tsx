import { StyleSheet, View } from 'react-native';
import { isFrench, t } from '@/i18n';
import { getEnvVariable } from '@/shell/settings';
import { Icon } from '../basics/Icon';
import { openAddress } from '../basics/openAddress';
import { Touchable } from '../basics/Touchable';
import { fontSizes, scaling } from '../theme';
import { BuzzLink } from './BuzzLink';

const { moderateScale } = scaling;

const openHelp = async () => {
  const address = getEnvVariable(isFrench() ? 'HELP_RESOURCES_URL_FR' : 'HELP_RESOURCES_URL_EN');
  if (address) await openAddress(address);
};

/** The ways to the buzzes and to the help pages. */
export const UserMenu = ({ unseenBuzzCount, color }: { unseenBuzzCount?: number; color: string }) => (
  <View style={styles.menu}>
    <BuzzLink unseenBuzzCount={unseenBuzzCount} color={color} />
    <Touchable aria-label={t('userScreen.helpLabel')} style={styles.help} onPress={openHelp}>
      <Icon name="help" size={fontSizes.XXLX} color={color} style={styles.glyph} />
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  menu: { flexDirection: 'row' },
  help: { marginLeft: moderateScale(5), marginRight: moderateScale(15) },
  glyph: { marginTop: moderateScale(8), marginRight: moderateScale(8), marginBottom: moderateScale(5) },
});
