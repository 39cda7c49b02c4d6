import { useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { Gradient } from '../basics/Gradient';
import { CV_UI_COLORS, circle, scaling, THEME_COLORS } from '../theme';

const { moderateScale } = scaling;
const KNOB = moderateScale(28);
/** The part of the range that one step of a keyboard or of assistive technology covers. */
const STEP = 1 / 50;

interface ColorSliderProps {
  label: string;
  value: number;
  /** The range starts at 0. */
  max: number;
  /** What the track shows, from the start to the end of the range. */
  colors: readonly string[];
  knobColor: string;
  onChange: (value: number) => void;
}

const keySteps: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Sets one quality of a colour. */
export const ColorSlider = ({ label, value, max, colors, knobColor, onChange }: ColorSliderProps) => {
  const [width, setWidth] = useState(0);
  /** Where the track begins on the page: while the finger moves, only its place there is known for sure. */
  const left = useRef(0);

  const change = (next: number) => onChange(Math.max(0, Math.min(max, next)));
  const stepBy = (steps: number) => change(value + steps * max * STEP);
  const follow = ({ nativeEvent }: GestureResponderEvent) =>
    change(((nativeEvent.pageX - left.current - KNOB / 2) / (width - KNOB)) * max);

  return (
    <View
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={Math.round(value)}
      accessible
      tabIndex={0}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => stepBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onKeyDown={({ nativeEvent }) => {
        const steps = keySteps[nativeEvent.key];
        if (steps) stepBy(steps);
      }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={(event) => {
        left.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
        follow(event);
      }}
      onResponderMove={follow}
      style={styles.slider}
    >
      <View pointerEvents="none" style={styles.track}>
        <Gradient colors={colors} />
      </View>
      <View
        pointerEvents="none"
        style={[styles.knob, { left: (value / max) * (width - KNOB), backgroundColor: knobColor }]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  slider: { height: KNOB, justifyContent: 'center', userSelect: 'none' },
  track: { height: KNOB / 2, borderRadius: KNOB / 4, overflow: 'hidden' },
  knob: {
    position: 'absolute',
    ...circle(KNOB),
    borderWidth: 3,
    borderColor: CV_UI_COLORS.WHITE,
    boxShadow: `0 1px 4px ${THEME_COLORS.CUSTOM_BLACK_50}`,
  },
});
