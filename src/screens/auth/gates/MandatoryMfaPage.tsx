import { StyleSheet, View } from 'react-native';
import { logout } from '@/data/store/accounts/session.records';
import { t, useLanguage } from '@/i18n';
import { useModifiers } from '@/shell/requests';
import { useBackPress } from '@/shell/useBackPress';
import { Announced } from '@/ui/basics/Announced';
import type { InputProps } from '@/ui/basics/Input';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { useLastWord } from '@/ui/basics/useLastWord';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { TextField } from '@/ui/forms/TextField';
import { type MfaStep, useNewMfaDevice } from '@/ui/mfa/useNewMfaDevice';
import { CV_UI_COLORS, fontSizes, scaling } from '@/ui/theme';
import { SlideIn } from '../SlideIn';
import { GatePage, gateTexts } from './GatePage';

const StepField = ({ step, ...field }: { step: MfaStep } & Omit<InputProps, 'style'>) => (
  <View style={styles.row}>
    <TextField
      {...field}
      containerStyle={styles.field}
      value={step.text}
      onChangeText={step.change}
      onSubmitEditing={step.confirm}
    />
    <ThemedButton
      title={t('common.validateLabel')}
      disabled={!step.canConfirm}
      withThrobber={step.isRunning}
      onPress={useLastWord(step.confirm)}
    />
  </View>
);

/** Sets up the second factor that the user's organisation demands. The only other way out is to sign out. */
export const MandatoryMfaPage = () => {
  useLanguage();
  const { run, modifying } = useModifiers([logout]);
  const { naming, proving, device, secret, isCodeWrong } = useNewMfaDevice();
  useBackPress(() => {});

  return (
    <SlideIn>
      <GatePage hasLogo title={t('mfaDeviceModal.title')}>
        <Text style={[gateTexts.plain, gateTexts.centred]}>
          <Text style={[gateTexts.bold, gateTexts.underlined]}>
            {t('mfaDeviceModal.mandatoryAddMfaDescriptionEmphased')}
          </Text>
          {'\u00a0'}
          {t('mfaDeviceModal.mandatoryAddMfaDescription')}
        </Text>

        <Text style={gateTexts.bold}>{t('mfaDeviceModal.step1Title')}</Text>
        <StepField
          autoFocus
          placeholder={t('mfaDeviceModal.deviceNamePlaceholder')}
          step={naming}
          editable={!device && !naming.isRunning}
        />

        <Text style={gateTexts.bold}>{t('mfaDeviceModal.step2Title')}</Text>
        <Text style={gateTexts.plain}>{t('mfaDeviceModal.step2Description')}</Text>
        <Text selectable aria-live="polite" style={[gateTexts.bold, styles.secret]}>
          {secret}
        </Text>

        <Text style={gateTexts.bold}>{t('mfaDeviceModal.step3Title')}</Text>
        <Text style={gateTexts.plain}>{t('mfaDeviceModal.step3Description')}</Text>
        <StepField
          placeholder={t('mfaDeviceModal.otpTokenPlaceholder')}
          autoComplete="one-time-code"
          autoCapitalize="none"
          autoCorrect={false}
          step={proving}
          editable={!!device && !proving.isRunning}
        />
        {isCodeWrong && (
          <Announced style={[gateTexts.plain, gateTexts.centred, styles.error]}>
            {t('mfaDeviceModal.invalidOtpTokenError')}
          </Announced>
        )}

        <Touchable
          needsConnection
          disabled={modifying.logout}
          style={styles.link}
          onPress={() => run('logout')}
        >
          <Text style={[gateTexts.plain, gateTexts.underlined]}>{t('mfaDeviceModal.loginLink')}</Text>
        </Touchable>
      </GatePage>
    </SlideIn>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scaling.moderateScale(15) },
  field: { flex: 1 },
  secret: { minHeight: fontSizes.XXL, textAlign: 'center' },
  error: { color: CV_UI_COLORS.RED_MSG },
  link: { alignSelf: 'center', padding: scaling.moderateScale(10) },
});
