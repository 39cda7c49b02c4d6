import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { useLocation } from 'react-router';
import { resetPassword } from '@/data/store/accounts/session.records';
import { t } from '@/i18n';
import { useLinkState } from '@/shell/linkState';
import { useNavigate } from '@/shell/navigation';
import { useApiData } from '@/shell/requests';
import { loginRoute } from '@/shell/routes';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { FormTextInput } from '@/ui/forms/FormTextInput';
import { validatePassword1 } from '@/ui/passwords/passwordPolicy';
import { layoutSizes } from '@/ui/theme';
import { AuthForm } from './AuthForm';
import { useResultText } from './useResultText';

const { AUTH_FIELD_WIDTH } = layoutSizes;

const ResetPasswordForm = () => {
  const navigate = useNavigate();
  const { uid, key } = useLinkState();
  const { modify, modifying, isConnected } = useApiData({ modifiers: [resetPassword] });
  const { resultText, showResultOf } = useResultText('resetPasswordScreen.successMessage');
  const [password, setPassword] = useState('');
  const field = useRef<TextInputInstance>(null);

  const isDisabled = !isConnected || modifying.resetPassword;
  // A weak password is sent too: the service is the judge.
  const handlePasswordReset = () => {
    if (isDisabled) return;
    if (!password) return field.current?.focus();
    if (!uid || !key) return;
    void showResultOf(modify('resetPassword', { uid, token: key, password1: password }));
  };
  const redirectToLogin = () => navigate(loginRoute.getPathname());

  return (
    <AuthForm
      formHeadingLabel={t('resetPasswordScreen.titleLabel')}
      formSubHeadingLabel={resultText ?? t('resetPasswordScreen.labelInfos')}
      bottomLinkDef={{ text: t('resetPasswordScreen.goToLoginLabel'), onPress: redirectToLogin }}
    >
      {!resultText && (
        <FormTextInput
          editable
          ref={field}
          placeholder={t('resetPasswordScreen.passwordPlaceholder')}
          value={password}
          handleChange={setPassword}
          validateFormat={validatePassword1}
          width={AUTH_FIELD_WIDTH}
          secureTextEntry
          autoComplete="new-password"
          returnKeyType="go"
          onSubmitEditing={handlePasswordReset}
        />
      )}
      <ThemedButton
        title={t(resultText ? 'resetPasswordScreen.goToLoginLabel' : 'resetPasswordScreen.btnLabel')}
        width={AUTH_FIELD_WIDTH}
        disabled={isDisabled}
        withThrobber={modifying.resetPassword}
        onPress={resultText ? redirectToLogin : handlePasswordReset}
      />
    </AuthForm>
  );
};

/** Each link brings a form of its own. */
export const ResetPasswordScreen = () => <ResetPasswordForm key={useLocation().key} />;
