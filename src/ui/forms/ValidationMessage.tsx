import { StyleSheet } from 'react-native';
import { Announced } from '../basics/Announced';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '../theme';
import type { ValidationResult } from './validation';

const { moderateScale } = scaling;

interface ValidationMessageProps extends Partial<Pick<ValidationResult, 'type' | 'message'>> {
  onPressEvent?: () => void;
}

const colors = { ERROR: CV_UI_COLORS.RED_MSG, WARNING: THEME_COLORS.ORANGE };

/** What is wrong with a field, in one line under it. */
export const ValidationMessage = ({ type, message, onPressEvent }: ValidationMessageProps) => {
  if (!message) return null;
  const text = <Announced style={[styles.message, type && { color: colors[type] }]}>{message}</Announced>;
  // An alert counts for nothing in the name of its button.
  return onPressEvent ? (
    <Touchable aria-label={message} onPress={onPressEvent}>
      {text}
    </Touchable>
  ) : (
    text
  );
};

const styles = StyleSheet.create({
  message: { fontSize: fontSizes.LLXL, marginTop: moderateScale(5), marginBottom: moderateScale(1) },
});
