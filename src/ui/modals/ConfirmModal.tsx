import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ScrollView } from '../basics/ScrollView';
import { Text } from '../basics/Text';
import { ThemedButton } from '../buttons/ThemedButton';
import { fontSizes, scaling } from '../theme';
import { ModalCard } from './ModalCard';

const { moderateScale, verticalScale } = scaling;

interface ConfirmModalProps {
  isVisible: boolean;
  setModalVisible: (isVisible: boolean) => void;
  /** The owner closes the modal: confirming doesn't. */
  callbackAction?: () => void;
  /** The question. */
  confirmLabel?: string;
  /** Runs when the modal has left the screen. */
  onClosed?: () => void;
}

/** Asks before something that can't be undone. */
export const ConfirmModal = ({
  isVisible,
  setModalVisible,
  callbackAction,
  confirmLabel = '',
  onClosed,
}: ConfirmModalProps) => {
  const cancel = () => setModalVisible(false);
  return (
    <ModalCard
      aria-label={confirmLabel}
      isVisible={isVisible}
      onClose={cancel}
      onClosed={onClosed}
      style={styles.card}
    >
      <ScrollView style={styles.question} alwaysBounceVertical={false}>
        <Text style={styles.text}>{confirmLabel}</Text>
      </ScrollView>
      <ThemedButton
        title={t('confirmModal.confirmLabel')}
        width={buttonWidth}
        style={styles.button}
        onPress={callbackAction}
      />
      <ThemedButton
        title={t('addModal.cancelLabel')}
        theme="SECONDARY"
        width={buttonWidth}
        style={styles.button}
        onPress={cancel}
      />
    </ModalCard>
  );
};

const buttonWidth = moderateScale(175);

const styles = StyleSheet.create({
  card: {
    width: moderateScale(300),
    minHeight: verticalScale(250),
    paddingVertical: moderateScale(10),
    alignItems: 'center',
    justifyContent: 'center',
  },
  question: { flexGrow: 0, marginTop: moderateScale(10), marginBottom: moderateScale(30) },
  text: { fontSize: fontSizes.XLX, textAlign: 'center', marginHorizontal: moderateScale(10) },
  button: { marginVertical: moderateScale(5) },
});
