import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { useNavigate } from '@/shell/navigation';
import { loginRoute } from '@/shell/routes';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { MessagePage } from '@/ui/pages/MessagePage';
import { scaling } from '@/ui/theme';

export const DeleteAccountConfirmationScreen = () => {
  const navigate = useNavigate();
  return (
    <MessagePage
      heading={t('deleteAccount.unsubscribeMessage')}
      detail={
        <ThemedButton
          title={t('deleteAccount.goToLoginButtonTitle')}
          style={styles.button}
          onPress={() => navigate(loginRoute.getPathname(), { replace: true })}
        />
      }
    />
  );
};

const styles = StyleSheet.create({ button: { marginTop: scaling.moderateScale(40) } });
