import { StyleSheet } from 'react-native';
import { deleteUserAccount } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { goBack } from '@/shell/goBack';
import { useNavigate } from '@/shell/navigation';
import { useApiData } from '@/shell/requests';
import { Bullet } from '@/ui/basics/Bullet';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { BackLayout } from '@/ui/header/BackLayout';
import { fontSizes, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

/** Asks for the mail whose link deletes the account. */
export const DeleteAccountScreen = () => {
  const navigate = useNavigate();
  const { run, modifying, isConnected } = useApiData({ modifiers: [deleteUserAccount] });
  const globalMessage = useGlobalMessage();

  const askForMail = async () => {
    if (!(await run('deleteUserAccount', {}, () => goBack(navigate)))) return;
    globalMessage.display({ message: t('userScreen.deleteAccount.emailSentMessage') });
  };

  return (
    <BackLayout title={t('userScreen.deleteAccount.title')}>
      <ScrollView contentContainerStyle={styles.page}>
        <Text style={styles.text}>{t('userScreen.deleteAccount.notSubscribedDescription1')}</Text>
        <Text style={styles.text}>{t('userScreen.deleteAccount.notSubscribedDescription2')}</Text>
        <Text style={styles.text}>{t('userScreen.deleteAccount.notSubscribedDescription3')}</Text>
        <Bullet>{t('userScreen.deleteAccount.notSubscribedDescription4')}</Bullet>
        <Bullet>{t('userScreen.deleteAccount.notSubscribedDescription5')}</Bullet>
        <ThemedButton
          title={t('userScreen.deleteAccount.buttonTitle')}
          disabled={!isConnected || modifying.deleteUserAccount}
          withThrobber={modifying.deleteUserAccount}
          style={styles.button}
          onPress={askForMail}
        />
      </ScrollView>
    </BackLayout>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: moderateScale(15), padding: moderateScale(20), paddingBottom: moderateScale(60) },
  text: { fontSize: fontSizes.XL },
  button: { marginTop: 'auto' },
});
