import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CV_UI_COLORS, scaling, shadowStyle } from '../theme';
import { ModalWindow } from './ModalWindow';

export interface ModalCardProps {
  'aria-label': string;
  isVisible: boolean;
  onShow?: () => void;
  onClose: () => void;
  /** The card has left the screen: what comes next can open a window of its own. */
  onClosed?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A white card in the middle of the veiled screen. */
export const ModalCard = ({ onClose, style, children, ...props }: ModalCardProps) => (
  <ModalWindow transparent animationType="slide" onRequestClose={onClose} {...props}>
    <View style={styles.backdrop}>
      <View style={[styles.card, style]}>{children}</View>
    </View>
  </ModalWindow>
);

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  card: {
    maxWidth: '100%',
    maxHeight: '90%',
    backgroundColor: CV_UI_COLORS.WHITE,
    borderRadius: scaling.moderateScale(3),
    ...shadowStyle,
  },
});
