import { type ReactNode, useEffect, useRef } from 'react';
import { Modal, type ModalProps, Platform } from 'react-native';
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

export const ModalWindow = ({ isVisible, animationType = 'fade', onClosed, ...props }: ModalWindowProps) => {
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
    />
  );
};
