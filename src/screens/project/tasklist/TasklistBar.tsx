import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { layoutSizes, scaling, taskShadowStyle, useProjectColors } from '@/ui/theme';

const HEIGHT = layoutSizes.TASKLIST_HEADER_HEIGHT;

/** What the name of a list stands on. */
export const TasklistBar = ({ children }: { children?: ReactNode }) => {
  const { mainColor, secondaryColor } = useProjectColors();
  return (
    <View style={styles.header}>
      <View style={[styles.band, { backgroundColor: mainColor }]} />
      <View style={[styles.bar, { backgroundColor: secondaryColor }]}>{children}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  header: { height: HEIGHT + 2, paddingTop: 1 },
  // The bar straddles the lower edge of the project's colour.
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: HEIGHT / 2 + 1 },
  bar: {
    height: HEIGHT,
    marginHorizontal: 10,
    paddingHorizontal: scaling.moderateScale(15),
    flexDirection: 'row',
    alignItems: 'center',
    gap: scaling.moderateScale(10),
    borderRadius: 3,
    ...taskShadowStyle,
  },
});
