import { type ComponentProps, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { InlineInputModal } from '../modals/InlineInputModal';
import { fontSizes, scaling, THEME_COLORS } from '../theme';

const { moderateScale } = scaling;

interface NoteBoxProps
  extends Pick<ComponentProps<typeof InlineInputModal>, 'maxChars' | 'isSubmitClickOut'> {
  'aria-label': string;
  value: string;
  onChange: (text: string) => void;
  placeholder?: string;
  disabled?: boolean;
}

/** A few personal words in a frame. A press opens them above the keyboard. */
export const NoteBox = ({ onChange, placeholder, disabled, ...editor }: NoteBoxProps) => {
  const { value, 'aria-label': label } = editor;
  const [isEditing, setIsEditing] = useState(false);
  return (
    <>
      <Touchable
        aria-label={value || label}
        disabled={disabled}
        style={styles.box}
        onPress={() => setIsEditing(true)}
      >
        <Text style={[styles.text, !value && styles.placeholder]}>{value || placeholder}</Text>
      </Touchable>
      <InlineInputModal
        {...editor}
        isVisible={isEditing}
        submitIconName="check"
        onSubmit={(text) => {
          onChange(text);
          setIsEditing(false);
        }}
        onCancelEdit={() => setIsEditing(false)}
      />
    </>
  );
};

const styles = StyleSheet.create({
  box: {
    alignSelf: 'stretch',
    minHeight: moderateScale(100),
    padding: moderateScale(10),
    borderWidth: 1,
    borderRadius: moderateScale(3),
    borderColor: THEME_COLORS.INPUT_BORDER_COLOR,
  },
  text: { fontSize: fontSizes.XL },
  placeholder: { color: THEME_COLORS.TEXT_SECONDARY },
});
