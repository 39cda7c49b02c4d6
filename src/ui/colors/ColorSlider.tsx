import { StyleSheet, View } from 'react-native';
import { Gradient } from '../basics/Gradient';
import { KNOB_SIZE, Slider, type SliderProps } from '../sliders/Slider';
import { CV_UI_COLORS, THEME_COLORS } from '../theme';

interface ColorSliderProps extends Pick<SliderProps, 'label' | 'value' | 'max' | 'onChange'> {
  /** What the track shows, from the start to the end of the range. */
  colors: readonly string[];
  knobColor: string;
}

/** Sets one quality of a colour. */
export const ColorSlider = ({ colors, knobColor, ...props }: ColorSliderProps) => (
  <Slider
    {...props}
    track={
      <View style={styles.track}>
        <Gradient colors={colors} />
      </View>
    }
    knobStyle={[styles.knob, { backgroundColor: knobColor }]}
  />
);

const styles = StyleSheet.create({
  track: { height: KNOB_SIZE / 2, borderRadius: KNOB_SIZE / 4, overflow: 'hidden' },
  knob: { borderColor: CV_UI_COLORS.WHITE, boxShadow: `0 1px 4px ${THEME_COLORS.CUSTOM_BLACK_50}` },
});
