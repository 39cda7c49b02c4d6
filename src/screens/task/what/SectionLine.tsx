import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { fontSizes, scaling, THEME_COLORS, TOUCH_SIZE } from '@/ui/theme';
import { useTaskFrame } from '../openTask';

interface SectionLineProps {
  /** Says how many there are. */
  text: string;
  isEmpty: boolean;
  isOpen: boolean;
  onToggle: () => void;
  /** The button that adds one. */
  children?: ReactNode;
}

/** Heads the comments or the files of a task, and folds their list. It counts nothing before they are loaded. */
export const SectionLine = ({ text, isEmpty, isOpen, onToggle, children }: SectionLineProps) => {
  const { load } = useTaskFrame();
  return (
    <WhenLoaded load={load} isInline>
      <View style={styles.line}>
        <Touchable aria-expanded={isOpen} disabled={isEmpty} style={styles.count} onPress={onToggle}>
          <Text maxFontSizeMultiplier={1.4} style={styles.text}>
            {text}
          </Text>
        </Touchable>
        {children}
        {/* The count does the same for keyboards and assistive technology. */}
        <Pressable
          accessible={false}
          tabIndex={-1}
          disabled={isEmpty}
          style={styles.arrow}
          onPress={onToggle}
        >
          <Icon
            name={isOpen ? 'expand-less' : 'expand-more'}
            size={fontSizes.XXXL}
            color={isEmpty ? THEME_COLORS.TRANSPARENT : THEME_COLORS.TEXT_MUTED}
          />
        </Pressable>
      </View>
    </WhenLoaded>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', minHeight: scaling.moderateScale(50) },
  count: { flex: 1, justifyContent: 'center' },
  text: { fontSize: fontSizes.XL },
  arrow: { width: TOUCH_SIZE, alignItems: 'flex-end', justifyContent: 'center' },
});
