import { type ReactNode, useEffect, useRef } from 'react';
import {
  Animated,
  Dimensions,
  KeyboardAvoidingView,
  Modal,
  type ModalProps,
  Platform,
  StyleSheet,
  View,
} from 'react-native';
import { bottomInset } from '@/platform/insets';
import { prefersReducedMotion } from '@/platform/reducedMotion';
import { useBackPress } from '@/shell/useBackPress';
import { useMotion } from '../basics/motion';
import { THEME_COLORS } from '../theme';
import { AboveWindow } from './topmost';

export interface ModalWindowProps extends Pick<ModalProps, 'onShow' | 'aria-label'> {
  isVisible: boolean;
  /** The screen stays in sight under a veil, which the window draws. */
  transparent?: boolean;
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
  transparent = false,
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
  // Browsers give a window its Escape only once it stands.
  useBackPress(props.onRequestClose, isVisible);

  const slidesContent = transparent && animationType === 'slide';
  const movement = slidesContent ? 'fade' : animationType;
  return (
    <Modal
      visible={isVisible}
      transparent={transparent}
      animationType={prefersReducedMotion() ? 'none' : movement}
      onDismiss={closesSilently ? undefined : onClosed}
      {...props}
    >
      <KeyboardAvoidingView
        behavior="padding"
        // The room for what the system draws at the bottom goes under the keyboard.
        keyboardVerticalOffset={-bottomInset}
        style={[styles.content, transparent && styles.veil]}
      >
        <View style={styles.content}>
          {slidesContent ? <Sliding isIn={isVisible}>{children}</Sliding> : children}
          {isVisible && <AboveWindow />}
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
};

const Sliding = ({ isIn, children }: { isIn: boolean; children: ReactNode }) => {
  const below = Dimensions.get('window').height / 2;
  const translateY = useMotion(isIn ? 0 : below, { from: below, duration: 250 });
  return <Animated.View style={[styles.content, { transform: [{ translateY }] }]}>{children}</Animated.View>;
};

const styles = StyleSheet.create({
  content: { flex: 1 },
  veil: { backgroundColor: THEME_COLORS.MODAL_BG_OPACITY },
});
