import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { sendPasswordResetEmail } from '@/data/store/accounts/session.records';
import { t } from '@/i18n';
import { goBack } from '@/shell/goBack';
import { useNavigate } from '@/shell/navigation';
import { useApiData } from '@/shell/requests';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { FormTextInput } from '@/ui/forms/FormTextInput';
import { validateEmailRegexp } from '@/ui/forms/validation';
import { layoutSizes } from '@/ui/theme';
import { AuthForm } from './AuthForm';
import { useExclusiveDomainNotice } from './useExclusiveDomainNotice';
import { useResultText } from './useResultText';

const { AUTH_FIELD_WIDTH } = layoutSizes;

export const ForgottenPasswordScreen = () => {
  const navigate = useNavigate();
  const { modify, modifying, isConnected } = useApiData({ modifiers: [sendPasswordResetEmail] });
  const isSentElsewhere = useExclusiveDomainNotice(
    'forgottenPasswordScreen.specialEmailForgottenPasswordError',
  );
  const { resultText, showResultOf } = useResultText('forgottenPasswordScreen.successMessage');
  const [email, setEmail] = useState<string>();
  const field = useRef<TextInputInstance>(null);

  const isWrong = email !== undefined && !validateEmailRegexp(email);
  const isDisabled = !isConnected || isWrong || modifying.sendPasswordResetEmail;
  const handlePasswordReset = () => {
    if (isDisabled) return;
    if (!email) return field.current?.focus();
    if (isSentElsewhere(email)) return;
    void showResultOf(modify('sendPasswordResetEmail', { email }));
  };

  return (
    <AuthForm
      formHeadingLabel={t('forgottenPasswordScreen.titleLabel')}
      formSubHeadingLabel={resultText ?? t('forgottenPasswordScreen.labelInfos')}
      onGoBack={() => goBack(navigate)}
      bottomLinkDef={{
        text: t('forgottenPasswordScreen.alreadyAccountLabel'),
        highlighted: t('forgottenPasswordScreen.loginLinkLabel'),
        onPress: () => goBack(navigate),
      }}
    >
      {!resultText && (
        <>
          <FormTextInput
            editable
            ref={field}
            placeholder={t('forgottenPasswordScreen.loginPlaceholder')}
            value={email ?? ''}
            handleChange={(text) => setEmail(text.toLowerCase())}
            error={isWrong ? t('errorLabel.email') : ''}
            width={AUTH_FIELD_WIDTH}
            keyboardType="email-address"
            autoComplete="username"
            returnKeyType="send"
            onSubmitEditing={handlePasswordReset}
          />
          <ThemedButton
            title={t('forgottenPasswordScreen.btnLabel')}
            width={AUTH_FIELD_WIDTH}
            disabled={isDisabled}
            withThrobber={modifying.sendPasswordResetEmail}
            onPress={handlePasswordReset}
          />
        </>
      )}
    </AuthForm>
  );
};
