import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';
import { scaling } from '@/ui/theme';

const { moderateScale } = scaling;

type ButtonProps = Pick<
  ComponentProps<typeof ThemedButton>,
  'title' | 'theme' | 'iconDef' | 'disabled' | 'onPress'
>;

export const InvitationButtons = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>{children}</View>
);

export const InvitationButton = (props: ButtonProps) => (
  <ThemedButton size="S" style={styles.button} {...props} />
);

interface AskingButtonProps extends Omit<ButtonProps, 'onPress'> {
  question: string;
  onConfirm: () => void;
  /** The question stays until the button goes, and so is still there after a refusal. */
  keepsAsking?: boolean;
}

export const AskingButton = ({ question, onConfirm, keepsAsking = false, ...button }: AskingButtonProps) => {
  const [isAsking, setIsAsking] = useState(false);
  const confirm = () => {
    if (!isAsking || button.disabled) return;
    setIsAsking(keepsAsking);
    onConfirm();
  };
  return (
    <>
      <InvitationButton {...button} onPress={() => setIsAsking(true)} />
      <ConfirmModal
        isVisible={isAsking}
        setModalVisible={setIsAsking}
        confirmLabel={question}
        callbackAction={confirm}
      />
    </>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: moderateScale(15) },
  button: { minWidth: moderateScale(125) },
});
