import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { pressByKeyboard } from './pressByKeyboard';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
}

/** What can be pressed by finger, pointer and keyboard, and shows it by fading a little. */
export const Touchable = ({ role = 'button', style, pressedOpacity = 0.6, ...props }: TouchableProps) => (
  <Pressable
    role={role}
    {...pressByKeyboard(role, props)}
    {...props}
    style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
  />
);
