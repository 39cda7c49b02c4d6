import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NewMfaDevice } from '@/data/model/server';
import { createMfaDevice, verifyMfaDevice } from '@/data/store/accounts/mfaDevices.records';
import { logout } from '@/data/store/accounts/session.records';
import { t, useLanguage } from '@/i18n';
import { logError } from '@/shell/logError';
import { takeRefusal, useApiData } from '@/shell/requests';
import { useBackPress } from '@/shell/useBackPress';
import type { InputProps } from '@/ui/basics/Input';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { TextField } from '@/ui/forms/TextField';
import { CV_UI_COLORS, fontSizes, scaling } from '@/ui/theme';
import { SlideIn } from '../SlideIn';
import { GatePage, gateTexts } from './GatePage';

const CODE_LENGTH = 6;

const secretOf = (uri: string) => new URLSearchParams(uri.split('?')[1]).get('secret');

interface StepFieldProps extends Omit<InputProps, 'style'> {
  canConfirm: boolean;
  isRunning: boolean;
  onConfirm: () => void;
}

const StepField = ({ canConfirm, isRunning, onConfirm, ...field }: StepFieldProps) => (
  <View style={styles.row}>
    <TextField {...field} containerStyle={styles.field} onSubmitEditing={() => canConfirm && onConfirm()} />
    <ThemedButton
      title={t('common.validateLabel')}
      disabled={!canConfirm}
      withThrobber={isRunning}
      onPress={onConfirm}
    />
  </View>
);

/** Sets up the second factor that the user's organisation demands. The only other way out is to sign out. */
export const MandatoryMfaPage = () => {
  useLanguage();
  const { run, modify, modifying, isConnected } = useApiData({
    modifiers: [createMfaDevice, verifyMfaDevice, logout],
  });
  const [name, setName] = useState('');
  const [device, setDevice] = useState<NewMfaDevice>();
  const [code, setCode] = useState('');
  const [isCodeWrong, setIsCodeWrong] = useState(false);
  useBackPress(() => {});

  const canName = !device && !modifying.createMfaDevice;
  const canEnterCode = !!device && !modifying.verifyMfaDevice;
  const create = () => modify('createMfaDevice', { name }).then(({ result }) => setDevice(result), logError);
  const verify = async () => {
    try {
      if (device) await modify('verifyMfaDevice', { mfaDeviceId: device.id, otpToken: code });
    } catch (error) {
      const isAboutCode = error instanceof Error && error.message.includes('OTP_TOKEN_NOT_VERIFIED');
      if (isAboutCode && takeRefusal(error, 'unauthorized')) setIsCodeWrong(true);
      else logError(error);
    }
  };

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
          value={name}
          onChangeText={setName}
          editable={canName}
          canConfirm={isConnected && canName && name !== ''}
          isRunning={modifying.createMfaDevice}
          onConfirm={create}
        />

        <Text style={gateTexts.bold}>{t('mfaDeviceModal.step2Title')}</Text>
        <Text style={gateTexts.plain}>{t('mfaDeviceModal.step2Description')}</Text>
        <Text selectable aria-live="polite" style={[gateTexts.bold, gateTexts.emphasis, styles.secret]}>
          {device && secretOf(device.uri)}
        </Text>

        <Text style={gateTexts.bold}>{t('mfaDeviceModal.step3Title')}</Text>
        <Text style={gateTexts.plain}>{t('mfaDeviceModal.step3Description')}</Text>
        <StepField
          placeholder={t('mfaDeviceModal.otpTokenPlaceholder')}
          autoComplete="one-time-code"
          autoCapitalize="none"
          autoCorrect={false}
          value={code}
          onChangeText={(text) => {
            setCode(text);
            setIsCodeWrong(false);
          }}
          editable={canEnterCode}
          canConfirm={isConnected && canEnterCode && code.length === CODE_LENGTH}
          isRunning={modifying.verifyMfaDevice}
          onConfirm={verify}
        />
        {isCodeWrong && (
          <Text role="alert" style={[gateTexts.plain, gateTexts.centred, styles.error]}>
            {t('mfaDeviceModal.invalidOtpTokenError')}
          </Text>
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
