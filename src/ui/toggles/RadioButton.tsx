import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS, circle, scaling, THEME_COLORS } from '../theme';
import { type TwoStateProps, TwoStateRow } from './TwoStateRow';

const { moderateScale } = scaling;
const { EMPHASIS, GREY_54, WHITE } = CV_UI_COLORS;
const { TEXT_INACTIVE, TRANSPARENT } = THEME_COLORS;

/** Shows the value that it is given; its owner changes it. */
export const RadioButton = (props: TwoStateProps) => {
  const { selected = false, alwaysDisplayIcon = false, disabled = false } = props;
  const colorOf = (selectedColor: string) => {
    if (disabled) return TEXT_INACTIVE;
    return selected ? selectedColor : WHITE;
  };
  return (
    <TwoStateRow role="radio" {...props}>
      <View style={[styles.circle, { backgroundColor: colorOf(TRANSPARENT) }]}>
        {(selected || alwaysDisplayIcon) && (
          <View style={[styles.dot, { backgroundColor: colorOf(EMPHASIS) }]} />
        )}
      </View>
    </TwoStateRow>
  );
};

const styles = StyleSheet.create({
  circle: {
    ...circle(moderateScale(20)),
    borderWidth: 1,
    borderColor: GREY_54,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: circle(moderateScale(13)),
});
