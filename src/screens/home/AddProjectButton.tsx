import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon } from '@/ui/basics/Icon';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, circle, fontSizes, lightShadowStyle, scaling } from '@/ui/theme';

const { moderateScale } = scaling;
const SHADOW = moderateScale(6);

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
    style={[styles.button, isLarge ? styles.seenOfLarge : styles.seenOfSmall]}
  >
    <View style={[styles.circle, isLarge ? styles.large : styles.small]}>
      <Icon name="add" size={fontSizes.XXXXL * (isLarge ? 1.3 : 1)} color={CV_UI_COLORS.WHITE} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  button: { position: 'absolute', alignSelf: 'center', bottom: 0, padding: SHADOW, overflow: 'hidden' },
  seenOfSmall: { height: SHADOW + moderateScale(100) - moderateScale(25) },
  seenOfLarge: { height: SHADOW + moderateScale(130) - moderateScale(33) },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY,
    ...lightShadowStyle,
  },
  // The padding lifts the icon into the part that is seen.
  small: { ...circle(moderateScale(100)), paddingBottom: moderateScale(40) },
  large: { ...circle(moderateScale(130)), paddingBottom: moderateScale(50) },
});
