import type { PressableProps } from 'react-native';

/** Phones turn the keys of an attached keyboard into presses by themselves. */
export const pressByKeyboard = (
  _role: PressableProps['role'],
  _props: Pick<PressableProps, 'onPress' | 'disabled'>,
): Pick<PressableProps, 'onKeyDown'> => ({});
