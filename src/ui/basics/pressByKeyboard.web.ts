import type { GestureResponderEvent, PressableProps } from 'react-native';

/** The keys that browsers don't turn into presses when the element isn't one of their own. */
const missingKeys: { [Role in NonNullable<PressableProps['role']>]?: string } = {
  link: 'Enter',
  checkbox: ' ',
  radio: ' ',
  switch: ' ',
  tab: ' ',
  option: ' ',
};

export const pressByKeyboard = (
  role: PressableProps['role'],
  { onPress, disabled }: Pick<PressableProps, 'onPress' | 'disabled'>,
): Pick<PressableProps, 'onKeyDown'> => {
  const missingKey = role && missingKeys[role];
  if (!missingKey || disabled) return {};
  return {
    onKeyDown: (event) => {
      const { key, target, currentTarget } = event as unknown as KeyboardEvent;
      if (key !== missingKey || target !== currentTarget) return;
      onPress?.(event as unknown as GestureResponderEvent);
      event.preventDefault();
    },
  };
};
