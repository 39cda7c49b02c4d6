import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { type Glyph, Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, circle, fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;
const { EMPHASIS, GREY_15, GREY_60, GREY_70, GREY_90, WHITE } = CV_UI_COLORS;

interface ToggleSwitchProps {
  /** True is the right-hand side. */
  value?: boolean;
  handleToggle?: () => void;
  disabled?: boolean;
  /** Of something that is on or off: it begins the line, and the switch ends it. */
  label?: string;
  falsyLabel?: string;
  truthyLabel?: string;
  /** What the switch is called; else by its right-hand side. */
  'aria-label'?: string;
  falsyColor?: string;
  truthyColor?: string;
  /** A Material icon in the knob. */
  icon?: Glyph;
  falsyIconColor?: string;
  truthyIconColor?: string;
  falsyIconExtraStyle?: StyleProp<TextStyle>;
  truthyIconExtraStyle?: StyleProp<TextStyle>;
}

/** Points to one of two labels. It shows the value that it is given; its owner changes it. */
export const ToggleSwitch = ({
  value = false,
  handleToggle,
  disabled = false,
  label,
  falsyLabel = '',
  truthyLabel = '',
  'aria-label': name = label || truthyLabel || falsyLabel || undefined,
  icon,
  ...looks
}: ToggleSwitchProps) => {
  const side = value
    ? {
        knob: looks.truthyColor || (disabled ? GREY_60 : EMPHASIS),
        icon: looks.truthyIconColor || WHITE,
        iconStyle: looks.truthyIconExtraStyle,
      }
    : {
        knob: looks.falsyColor || WHITE,
        icon: looks.falsyIconColor || GREY_90,
        iconStyle: looks.falsyIconExtraStyle,
      };
  // Two words share the line with the switch.
  const most = falsyLabel && truthyLabel ? 1.4 : undefined;
  return (
    <View style={styles.row}>
      <Text
        maxFontSizeMultiplier={most}
        style={[styles.label, !value && styles.currentLabel, !!label && styles.lineLabel]}
      >
        {label ?? falsyLabel}
      </Text>
      <Touchable
        role="switch"
        aria-label={name}
        aria-checked={value}
        disabled={disabled}
        pressedOpacity={1}
        style={[styles.track, disabled && styles.disabledTrack, !!label && styles.lineEnd]}
        onPress={handleToggle}
      >
        <View
          style={[
            styles.knob,
            value ? styles.right : styles.left,
            !value && disabled && styles.disabledLeft,
            { backgroundColor: side.knob },
          ]}
        >
          {icon && <Icon name={icon} size={fontSizes.XXL} style={[{ color: side.icon }, side.iconStyle]} />}
        </View>
      </Touchable>
      <Text maxFontSizeMultiplier={most} style={[styles.label, value && styles.currentLabel]}>
        {truthyLabel}
      </Text>
    </View>
  );
};

const KNOB = moderateScale(30);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  label: { flexShrink: 1, fontSize: fontSizes.XL, color: GREY_70 },
  currentLabel: { color: GREY_15 },
  lineLabel: { flex: 1, color: GREY_15 },
  lineEnd: { marginRight: 0 },
  track: {
    width: KNOB * 2,
    height: KNOB,
    marginHorizontal: moderateScale(10),
    borderRadius: KNOB,
    backgroundColor: GREY_90,
  },
  disabledTrack: { borderWidth: 1, borderColor: GREY_90, backgroundColor: WHITE },
  knob: { ...circle(KNOB), alignItems: 'center', justifyContent: 'center' },
  left: { borderWidth: 1, borderColor: GREY_90 },
  // Covers the border of the track.
  disabledLeft: { top: -1, left: -1 },
  right: { left: KNOB },
});
