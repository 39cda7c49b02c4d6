import { type ReactNode, useEffect, useRef } from 'react';
import { KeyboardAvoidingView, Modal, type ModalProps, Platform, StyleSheet } from 'react-native';
import { bottomInset } from '@/platform/insets';
import { prefersReducedMotion } from '@/platform/reducedMotion';

interface ModalWindowProps extends Pick<ModalProps, 'transparent' | 'onShow' | 'aria-label'> {
  isVisible: boolean;
  animationType?: 'fade' | 'slide';
  /** The system's back action, which is Escape in a browser. */
  onRequestClose: () => void;
  /** The window has left the screen: what comes next can open a window of its own. */
  onClosed?: () => void;
  children: ReactNode;
}

/** Android takes a window away at once, and says nothing of it. */
const closesSilently = Platform.OS === 'android';

/** A window over the screen. Its content ends where the keyboard begins. */
export const ModalWindow = ({
  isVisible,
  animationType = 'fade',
  onClosed,
  children,
  ...props
}: ModalWindowProps) => {
  const wasVisible = useRef(false);
  useEffect(() => {
    const hasClosed = wasVisible.current && !isVisible;
    wasVisible.current = isVisible;
    if (hasClosed && closesSilently) onClosed?.();
  }, [isVisible, onClosed]);
  return (
    <Modal
      visible={isVisible}
      animationType={prefersReducedMotion() ? 'none' : animationType}
      onDismiss={closesSilently ? undefined : onClosed}
      {...props}
    >
      <KeyboardAvoidingView
        behavior="padding"
        // The room for what the system draws at the bottom goes under the keyboard.
        keyboardVerticalOffset={-bottomInset}
        style={styles.content}
      >
        {children}
      </KeyboardAvoidingView>
    </Modal>
  );
};

const styles = StyleSheet.create({ content: { flex: 1 } });
