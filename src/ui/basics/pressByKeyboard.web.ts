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

const isMenuKey = ({ key, shiftKey }: KeyboardEvent) => key === 'ContextMenu' || (shiftKey && key === 'F10');

export const pressByKeyboard = (
  role: PressableProps['role'],
  { onPress, onLongPress, disabled }: Pick<PressableProps, 'onPress' | 'onLongPress' | 'disabled'>,
  longPressLabel?: string,
): Pick<PressableProps, 'onKeyDown'> => {
  const missingKey = role && missingKeys[role];
  const onMenuKey = longPressLabel ? onLongPress : undefined;
  if ((!missingKey && !onMenuKey) || disabled) return {};
  return {
    ...(onMenuKey && { 'aria-keyshortcuts': 'Shift+F10' }),
    onKeyDown: (event) => {
      const pressed = event as unknown as KeyboardEvent;
      const act = isMenuKey(pressed) ? onMenuKey : pressed.key === missingKey && onPress;
      if (!act || pressed.target !== pressed.currentTarget) return;
      act(event as unknown as GestureResponderEvent);
      event.preventDefault();
    },
  };
};
