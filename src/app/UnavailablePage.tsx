import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { MessagePage } from '@/ui/pages/MessagePage';
import { CV_UI_COLORS, fontSizes } from '@/ui/theme';

export const UnavailablePage = () => (
  <MessagePage
    heading={t('unavailableMessage.heading')}
    detail={<Text style={styles.detail}>{t('unavailableMessage.detail')}</Text>}
  />
);

const styles = StyleSheet.create({
  detail: { marginHorizontal: 20, color: CV_UI_COLORS.WHITE, fontSize: fontSizes.XL, textAlign: 'center' },
});
