import { StyleSheet } from 'react-native';
import { Icon } from '../basics/Icon';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, fontSizes, layoutSizes, THEME_COLORS } from '../theme';

const { GREEN_VALIDATED, GREY_60, GREY_90, GREY_98 } = CV_UI_COLORS;
const PADDING = layoutSizes.COMPLETION_CHECKBOX_CONTAINER_PADDING;
const BORDER = 1;

export const COMPLETION_CHECKBOX_SIZE = fontSizes.XL + 2 * (PADDING + BORDER);

interface CompletionCheckboxProps {
  onPress: () => void;
  selected: boolean;
  disabled?: boolean;
  /** What is completed by it. */
  'aria-label': string;
}

export const CompletionCheckbox = ({
  onPress,
  selected,
  disabled,
  'aria-label': label,
}: CompletionCheckboxProps) => (
  <Touchable
    role="checkbox"
    aria-label={label}
    aria-checked={selected}
    needsConnection
    disabled={disabled}
    style={[styles.circle, selected ? styles.selected : styles.open]}
    onPress={onPress}
  >
    <Icon name="done" size={fontSizes.XL} color={selected ? GREEN_VALIDATED : GREY_60} />
  </Touchable>
);

const styles = StyleSheet.create({
  circle: {
    alignSelf: 'center',
    padding: PADDING,
    borderWidth: BORDER,
    borderRadius: COMPLETION_CHECKBOX_SIZE / 2,
  },
  open: { borderColor: GREY_90, backgroundColor: GREY_98 },
  selected: { borderColor: GREEN_VALIDATED, backgroundColor: THEME_COLORS.GREY_95_35 },
});
