import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { scaling } from '../theme';
import { CollapsibleSection } from './CollapsibleSection';

const { moderateScale } = scaling;

/** What an open section holds, one thing under the other. */
export const SectionContent = ({ children }: { children: ReactNode }) => (
  <View style={styles.content}>{children}</View>
);

/** A section that is closed at first, and that nobody but the user opens. */
export const Section = ({
  children,
  ...section
}: {
  title: string;
  isLast?: boolean;
  children: ReactNode;
}) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <CollapsibleSection
      {...section}
      isOpen={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      content={<SectionContent>{children}</SectionContent>}
    />
  );
};

const styles = StyleSheet.create({
  content: { gap: moderateScale(16), paddingHorizontal: moderateScale(20), paddingBottom: moderateScale(20) },
});
