import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { scaling } from '../theme';
import { CollapsibleSection } from './CollapsibleSection';

const { moderateScale } = scaling;

/** What an open section holds, one thing under the other. */
export const SectionContent = ({
  style,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) => <View style={[styles.content, style]}>{children}</View>;

/** A section that is closed at first, and that nobody but the user opens. */
export const Section = ({
  contentStyle,
  children,
  ...section
}: {
  title: string;
  isLast?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <CollapsibleSection
      {...section}
      isOpen={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      content={<SectionContent style={contentStyle}>{children}</SectionContent>}
    />
  );
};

const styles = StyleSheet.create({
  content: { gap: moderateScale(16), paddingHorizontal: moderateScale(20), paddingBottom: moderateScale(20) },
});
