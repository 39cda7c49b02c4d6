import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Dimensions, PanResponder, Pressable, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { moveTo } from '@/ui/basics/motion';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { useOpenChange } from '@/ui/modals/useOpenChange';
import { StatusBarOver } from '@/ui/pages/StatusBarOver';
import { CV_UI_COLORS } from '@/ui/theme';

/** What stays uncovered of the screen behind. */
const STRIP = 100;
/** A tablet may have been turned since the start. */
const getWidth = () => Dimensions.get('window').width - STRIP;

interface SideDrawerProps {
  isOpen: boolean;
  onClose: () => void;
  'aria-label': string;
  children: ReactNode;
}

const createSlide = () => {
  const offset = new Animated.Value(getWidth());
  const slideTo = (toValue: number, onEnd?: () => void) => moveTo(offset, toValue).start(onEnd);
  return { offset, slideTo };
};

/** Slides in over the screen from the right. It closes by a swipe back, by a press beside it and by the back button. */
export const SideDrawer = ({ isOpen, onClose, children, 'aria-label': label }: SideDrawerProps) => {
  const [{ offset, slideTo }] = useState(createSlide);
  useOpenChange(isOpen, () => offset.setValue(getWidth()));
  const close = () => slideTo(getWidth(), onClose);
  const closeLatest = useRef(close);
  closeLatest.current = close;
  // Made once: one that is replaced in the middle of a swipe holds all lists of a browser up for ever.
  const [pan] = useState(() =>
    PanResponder.create({
      // Android's window takes a touch that nobody wants at its start, and the panel wouldn't be asked again.
      onStartShouldSetPanResponder: () => true,
      // The list has to scroll all the same.
      onShouldBlockNativeResponder: () => false,
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dx > 10 && dx > 2 * Math.abs(dy),
      onPanResponderMove: (_, { dx }) => offset.setValue(Math.max(0, dx)),
      onPanResponderRelease: (_, { dx, vx }) =>
        dx > getWidth() / 3 || vx > 0.5 ? closeLatest.current() : slideTo(0),
      onPanResponderTerminate: () => slideTo(0),
    }),
  );
  useEffect(() => {
    if (isOpen) slideTo(0);
  }, [isOpen, slideTo]);
  return (
    <ModalWindow transparent aria-label={label} isVisible={isOpen} onRequestClose={close}>
      <StatusBarOver isLight />
      <View style={styles.backdrop}>
        <Pressable
          role="button"
          aria-label={t('accessibility.closeLabel')}
          style={styles.strip}
          onPress={close}
        />
        <Animated.View style={[styles.panel, { transform: [{ translateX: offset }] }]} {...pan.panHandlers}>
          {children}
        </Animated.View>
      </View>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    flexDirection: 'row',
    overflow: 'hidden',
  },
  strip: { width: STRIP },
  panel: { flex: 1, backgroundColor: CV_UI_COLORS.WHITE },
});
