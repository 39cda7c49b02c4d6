import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { useNavigate } from '@/shell/navigation';
import { forgottenPasswordRoute, loginRoute, registerRoute } from '@/shell/routes';
import { Announced } from '@/ui/basics/Announced';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { fontSizes, scaling } from '@/ui/theme';
import { AuthForm } from './AuthForm';
import type { SocialSignIn } from './social/useSocialSignIn';
import { useTarget } from './useTarget';

/** Stands in for the registration of an address that has an account. */
export const AlreadyUsedPanel = ({ socialSignIn }: { socialSignIn: SocialSignIn }) => {
  const navigate = useNavigate();
  const state = { target: useTarget() };
  return (
    <AuthForm
      socialSignIn={socialSignIn}
      bottomLinkDef={{
        highlighted: t('loginScreen.registerLinkLabel'),
        onPress: () => navigate(registerRoute.getPathname(), { replace: true, state }),
      }}
    >
      <Announced style={styles.notice}>{t('registerScreen.alreadyUsedEmailLabel')}</Announced>
      <ThemedButton
        title={t('registerScreen.goToLoginBtnLabel')}
        size="L"
        width="100%"
        onPress={() => navigate(loginRoute.getPathname(), { state })}
      />
      <ThemedButton
        title={t('registerScreen.goToForgottenPasswordBtnLabel')}
        theme="SECONDARY"
        size="L"
        width="100%"
        onPress={() => navigate(forgottenPasswordRoute.getPathname())}
      />
    </AuthForm>
  );
};

const styles = StyleSheet.create({
  notice: { marginBottom: scaling.moderateScale(15), fontSize: fontSizes.XXL, textAlign: 'center' },
});
