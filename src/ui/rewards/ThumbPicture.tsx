import { StyleSheet, View } from 'react-native';
import { Icon } from '../basics/Icon';
import { CV_UI_COLORS, circle } from '../theme';

/** The picture of a thank-you. */
export const ThumbPicture = ({ size }: { size: number }) => (
  <View style={[styles.disc, circle(size), { borderWidth: size / 20 }]}>
    <Icon name="thumb-up" size={size / 2} color={CV_UI_COLORS.WHITE} />
  </View>
);

const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.EMPHASIS,
    borderColor: CV_UI_COLORS.EMPHASIS_LIGHT,
  },
});
