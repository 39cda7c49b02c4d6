import { StyleSheet, View } from 'react-native';
import { scaling } from '@/ui/theme';
import type { ShownTask } from './rowTask';
import { getStripe } from './taskLook';

const { moderateScale, verticalScale } = scaling;
const WIDTH = moderateScale(10);

/** The colours of a task's labels, half outside of its card, which cuts them off. */
export const LabelsStripe = ({ labels }: Pick<ShownTask, 'labels'>) => (
  <View style={styles.stripe}>
    {getStripe(labels).map(({ id, color }) => (
      <View key={id} style={[styles.label, { backgroundColor: color }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  stripe: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: -WIDTH / 2,
    width: WIDTH,
    gap: verticalScale(1),
    pointerEvents: 'none',
  },
  label: { flex: 1 },
});
