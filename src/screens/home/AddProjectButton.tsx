import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { bottomInset } from '@/platform/insets';
import { Icon } from '@/ui/basics/Icon';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, circle, fontSizes, lightShadowStyle, scaling } from '@/ui/theme';

const { moderateScale } = scaling;
const SHADOW = moderateScale(6);

/** `sunk` is how far it reaches beyond the page: under the system's bottom bar first, then off the screen. */
const shapeOf = (size: number, sunk: number, lift: number) => ({
  seen: { height: SHADOW + size - sunk + bottomInset },
  // The padding lifts the icon into the part that is seen.
  whole: { ...circle(size), paddingBottom: lift * Math.max(0, 1 - bottomInset / sunk) },
});
const small = shapeOf(moderateScale(100), moderateScale(25), moderateScale(40));
const large = shapeOf(moderateScale(130), moderateScale(33), moderateScale(50));

interface AddProjectButtonProps {
  /** Stands out where it is all there is to do. */
  isLarge: boolean;
  onPress: () => void;
}

/** A circle that reaches a little below the screen. */
export const AddProjectButton = ({ isLarge, onPress }: AddProjectButtonProps) => (
  // Cut to what is seen of it: a browser could scroll the whole page by the rest.
  <Touchable
    aria-label={t('addModal.btnProjectLabel')}
    pressedOpacity={0.85}
    onPress={onPress}
    style={[styles.button, (isLarge ? large : small).seen]}
  >
    <View style={[styles.circle, (isLarge ? large : small).whole]}>
      <Icon name="add" size={fontSizes.XXXXL * (isLarge ? 1.3 : 1)} color={CV_UI_COLORS.WHITE} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  button: { position: 'absolute', alignSelf: 'center', bottom: 0, padding: SHADOW, overflow: 'hidden' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY,
    ...lightShadowStyle,
  },
});
