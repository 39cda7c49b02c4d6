import type { GestureResponderEvent, PressableProps } from 'react-native';

/** Phones turn the keys of an attached keyboard into presses by themselves. A long press has to be offered by name. */
export const pressByKeyboard = (
  _role: PressableProps['role'],
  { onLongPress, disabled }: Pick<PressableProps, 'onPress' | 'onLongPress' | 'disabled'>,
  longPressLabel?: string,
): Pick<PressableProps, 'onKeyDown' | 'accessibilityActions' | 'onAccessibilityAction'> => {
  if (!longPressLabel || !onLongPress || disabled) return {};
  return {
    accessibilityActions: [{ name: 'longpress', label: longPressLabel }],
    onAccessibilityAction: (event) => onLongPress(event as unknown as GestureResponderEvent),
  };
};
