import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { useLastWord } from '@/ui/basics/useLastWord';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { TextField } from '@/ui/forms/TextField';
import { ValidationMessage } from '@/ui/forms/ValidationMessage';
import { CODE_LENGTH, useNewMfaDevice } from '@/ui/mfa/useNewMfaDevice';
import { ModalPage } from '@/ui/modals/ModalScreen';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { useFocusAtOpening } from '@/ui/modals/useFocusAtOpening';
import { LoadingOverlay } from '@/ui/pages/LoadingOverlay';
import { boxStyle } from '@/ui/sections/sectionStyles';
import { fontFamilies, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { isNumberOrEmpty } from './profileRules';
import { QrCode } from './QrCode';

const { moderateScale } = scaling;
const texts = 'userScreen.profile.mfaDevices.addModal';
const QR_CODE_SIZE = 200;

const StepTitle = ({ step }: { step: 1 | 2 | 3 }) => (
  <Text role="heading" style={styles.title}>
    {t(`${texts}.step${step}Title`)}
  </Text>
);

/** It stands only while it is shown, so that each opening begins anew and no secret stays behind. */
export const AddMfaDeviceModal = ({ onClose }: { onClose: () => void }) => {
  const { naming, proving, device, secret, isCodeWrong } = useNewMfaDevice(onClose);
  const confirmName = useLastWord(naming.confirm);
  /** Authenticators show a code in two halves, and many a user types the blank between them. */
  const changeCode = (typed: string) => {
    const code = typed.replace(/\s/g, '');
    if (isNumberOrEmpty(code) && code.length <= CODE_LENGTH) proving.change(code);
  };
  const { field, onShow } = useFocusAtOpening<TextInputInstance>(true);
  const title = t(`${texts}.modalTitle`);
  const confirmLabel = t('common.validateLabel');
  return (
    // On the way to the authenticator and back, one press of the back button too many must not lose the secret.
    <ModalWindow isVisible aria-label={title} animationType="slide" onShow={onShow} onRequestClose={() => {}}>
      <LoadingOverlay isTransparent isLoading={naming.isRunning || proving.isRunning}>
        <ModalPage title={title} onClose={onClose} contentStyle={styles.page}>
          <StepTitle step={1} />
          <TextField
            {...field}
            placeholder={t(`${texts}.inputNewDeviceNamePlaceholder`)}
            editable={!device}
            value={naming.text}
            onChangeText={naming.change}
            onSubmitEditing={naming.confirm}
          />
          {device ? (
            <>
              <StepTitle step={2} />
              <Text style={styles.text}>{t(`${texts}.step2Description`)}</Text>
              {!!device.uri && (
                <View style={[boxStyle, styles.box]}>
                  <QrCode
                    aria-label={t('accessibility.qrCodeLabel')}
                    value={device.uri}
                    size={QR_CODE_SIZE}
                  />
                  {/* A phone can't scan its own screen. */}
                  <Text selectable style={styles.secret}>
                    {secret}
                  </Text>
                </View>
              )}

              <StepTitle step={3} />
              <Text style={styles.text}>{t(`${texts}.step3Description`)}</Text>
              <View style={styles.row}>
                <TextField
                  placeholder={t(`${texts}.otpTokenPlaceholder`)}
                  keyboardType="numeric"
                  autoComplete="one-time-code"
                  maxLength={CODE_LENGTH + 1}
                  containerStyle={styles.code}
                  inputStyle={styles.centred}
                  value={proving.text}
                  onChangeText={changeCode}
                  onSubmitEditing={proving.confirm}
                />
                <ThemedButton title={confirmLabel} disabled={!proving.canConfirm} onPress={proving.confirm} />
              </View>
              {isCodeWrong && <ValidationMessage type="ERROR" message={t(`${texts}.invalidOtpTokenError`)} />}
            </>
          ) : (
            <ThemedButton size="S" title={confirmLabel} disabled={!naming.canConfirm} onPress={confirmName} />
          )}
        </ModalPage>
      </LoadingOverlay>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  page: { gap: moderateScale(8), paddingHorizontal: moderateScale(20), paddingBottom: moderateScale(30) },
  title: { marginTop: moderateScale(15), fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XLX },
  text: { fontSize: fontSizes.XL },
  box: { alignItems: 'center', padding: moderateScale(8) },
  secret: { maxWidth: '100%', fontSize: fontSizes.LXXL, color: THEME_COLORS.TEXT_MUTED, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(15) },
  code: { flex: 1 },
  centred: { textAlign: 'center' },
});
