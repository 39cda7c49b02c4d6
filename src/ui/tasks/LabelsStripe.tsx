import { StyleSheet, View } from 'react-native';
import { scaling } from '../theme';
import type { ShownTask } from './rowTask';
import { CARD_RADIUS } from './sizes';
import { getStripe } from './taskLook';

const { moderateScale, verticalScale } = scaling;

/** The colours of a task's labels, along the edge of its card. */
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
    right: 0,
    width: moderateScale(5),
    borderTopRightRadius: CARD_RADIUS,
    borderBottomRightRadius: CARD_RADIUS,
    overflow: 'hidden',
    gap: verticalScale(1),
    pointerEvents: 'none',
  },
  label: { flex: 1 },
});
