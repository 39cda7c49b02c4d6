import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** What the owner of a date or an hour says of its field. */
export interface PickerProps {
  /** What the field is called; else by its placeholder. */
  'aria-label'?: string;
  placeholder?: string;
  disabled?: boolean;
  clearable?: boolean;
  onOpen?: () => void;
  onClear?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Ties a `PickerField` to the `PickerCard` that it opens. */
export const usePicker = <Value>(
  { placeholder, 'aria-label': label = placeholder, ...props }: PickerProps & { placeholder: string },
  onPick: ((value: Value) => void) | undefined,
) => {
  const [isOpen, setIsOpen] = useState(false);
  return {
    field: {
      'aria-label': label,
      placeholder,
      isOpen,
      onOpen: () => {
        props.onOpen?.();
        setIsOpen(true);
      },
      onClear: props.clearable ? props.onClear : undefined,
      disabled: props.disabled,
      style: props.containerStyle,
    },
    card: { 'aria-label': label, isVisible: isOpen, onClose: () => setIsOpen(false) },
    pick: (value: Value) => {
      // The card can still be pressed while it slides away.
      if (isOpen) onPick?.(value);
      setIsOpen(false);
    },
  };
};
