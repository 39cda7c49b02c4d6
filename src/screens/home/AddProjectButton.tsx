import { StyleSheet } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { t } from '@/i18n';
import { Icon } from '@/ui/basics/Icon';
import { Touchable } from '@/ui/basics/Touchable';
import { fontSizes, lightShadowStyle, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

interface AddProjectButtonProps {
  /** Stands out where it is all there is to do. */
  isLarge: boolean;
  onPress: () => void;
}

/** A circle that reaches a little below the screen. */
export const AddProjectButton = ({ isLarge, onPress }: AddProjectButtonProps) => (
  <Touchable
    aria-label={t('addModal.btnProjectLabel')}
    pressedOpacity={0.85}
    onPress={onPress}
    style={[styles.button, isLarge ? styles.large : styles.small]}
  >
    <Icon name="add" size={fontSizes.XXXXL * (isLarge ? 1.3 : 1)} color={CV_UI_COLORS.WHITE} />
  </Touchable>
);

const circle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 });

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CV_UI_COLORS.COMPLEMENTARY,
    ...lightShadowStyle,
  },
  // The padding lifts the icon into the part that is seen.
  small: { ...circle(moderateScale(100)), bottom: moderateScale(-25), paddingBottom: moderateScale(40) },
  large: { ...circle(moderateScale(130)), bottom: moderateScale(-33), paddingBottom: moderateScale(50) },
});
