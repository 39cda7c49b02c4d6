import { type ReactNode, useEffect, useRef } from 'react';
import { Dimensions, Modal, type ModalProps, Platform, StyleSheet, View } from 'react-native';
import { prefersReducedMotion } from '@/platform/reducedMotion';
import { useBackPress } from '@/shell/useBackPress';
import { Sliding } from '../basics/Sliding';
import { AboveKeyboard } from '../pages/AboveKeyboard';
import { THEME_COLORS } from '../theme';
import { AboveWindow } from './topmost';
import { WindowFocus } from './WindowFocus';

export interface ModalWindowProps extends Pick<ModalProps, 'onShow' | 'aria-label'> {
  isVisible: boolean;
  /** The screen stays in sight under a veil, which the window draws. */
  transparent?: boolean;
  /** The window itself always fades. */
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

  const below = Dimensions.get('window').height / 2;
  return (
    <Modal
      visible={isVisible}
      transparent={transparent}
      animationType={prefersReducedMotion() ? 'none' : 'fade'}
      onDismiss={closesSilently ? undefined : onClosed}
      {...props}
    >
      <WindowFocus isOpen={isVisible} />
      <AboveKeyboard style={transparent && styles.veil}>
        <View style={styles.content}>
          {animationType === 'slide' ? (
            <Sliding axis="y" from={below} to={isVisible ? 0 : below} duration={250}>
              {children}
            </Sliding>
          ) : (
            children
          )}
          {isVisible && <AboveWindow />}
        </View>
      </AboveKeyboard>
    </Modal>
  );
};

const styles = StyleSheet.create({
  content: { flex: 1 },
  veil: { backgroundColor: THEME_COLORS.MODAL_BG_OPACITY },
});
