import { StyleSheet, View } from 'react-native';
import { logout, sendVerificationEmail } from '@/data/store/accounts/session.records';
import { isFrench, t, useLanguage } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';
import { getEnvVariable } from '@/shell/settings';
import { Bullet } from '@/ui/basics/Bullet';
import { openAddress } from '@/ui/basics/openAddress';
import { pressByKeyboard } from '@/ui/basics/pressByKeyboard';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { MessagePage } from '@/ui/pages/MessagePage';
import { scaling } from '@/ui/theme';
import { gateTexts } from './GatePage';

const { moderateScale } = scaling;
const { plain, bold, centred, emphasis, underlined } = gateTexts;
const WEBSITE = getEnvVariable('WEBSITE_URL');

const openWebsite = () => openAddress(isFrench() ? WEBSITE : `${WEBSITE}/en/`).catch(logError);

/** Words within a sentence that can be pressed. */
const pressable = (onPress: () => void) =>
  ({ role: 'link', onPress, ...pressByKeyboard('link', { onPress }) }) as const;

/** Asks the user to open the link that was sent to this address. */
export const EmailVerificationPage = ({ email }: { email: string }) => {
  useLanguage();
  const { run, modifying, isConnected } = useApiData({ modifiers: [sendVerificationEmail, logout] });
  const globalMessage = useGlobalMessage();

  const sendAgain = async () => {
    if (await run('sendVerificationEmail', { email }))
      globalMessage.say(t('globalMessage.verificationEmailSent'));
  };

  const detail = (
    <View style={styles.column}>
      <Text style={plain}>{t('onRegisterModal.genericMessage1')}</Text>
      <Text style={bold}>{t('onRegisterModal.genericMessage2')}</Text>
      <Text style={[bold, centred]}>{email}</Text>
      <Text style={plain}>{t('onRegisterModal.genericMessage3')}</Text>
      <Bullet>{t('onRegisterModal.cause1')}</Bullet>
      <Bullet>{t('onRegisterModal.cause2')}</Bullet>
      <Bullet>
        {t('onRegisterModal.cause3p1')}
        <Text {...pressable(() => run('logout'))} style={underlined}>
          {t('onRegisterModal.logOutText')}
        </Text>
        {t('onRegisterModal.cause3p2')}
      </Bullet>
      <Text style={plain}>{t('onRegisterModal.genericMessage4')}</Text>
      <ThemedButton
        title={t('globalMessage.sendEmailAddressVerification')}
        disabled={!isConnected || modifying.sendVerificationEmail}
        style={styles.button}
        onPress={sendAgain}
      />
      <Text style={plain}>
        {t('onRegisterModal.genericMessage5p1')}
        <Text {...pressable(openWebsite)} style={emphasis}>
          {new URL(WEBSITE).hostname}
        </Text>
        {t('onRegisterModal.genericMessage5p2')}
      </Text>
    </View>
  );
  return <MessagePage theme="LIGHT" heading={t('onRegisterModal.title')} detail={detail} />;
};

const styles = StyleSheet.create({
  column: { maxWidth: moderateScale(460), gap: moderateScale(10), paddingHorizontal: moderateScale(20) },
  button: { maxWidth: '100%', marginVertical: moderateScale(10) },
});
