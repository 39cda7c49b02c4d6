import { type ReactNode, type Ref, use } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import { notingPress } from '@/platform/focus';
import { pictureCalled } from '@/platform/names';
import { useReach } from '@/platform/reach';
import { NetInfoContext } from '@/shell/connectivity';
import { unusableStyle } from '../theme';
import { pressByKeyboard } from './pressByKeyboard';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
  /** While the phone is offline it can't be pressed, and looks so. */
  needsConnection?: boolean;
  /** It lies on something else that is pressed more often, and takes no touches beyond its own box. */
  isInset?: boolean;
  /** It shows nothing but a picture, such as a badge with initials. */
  isPicture?: boolean;
  /** What its long press does. With this the menu key and a screen reader's action do that too. */
  longPressLabel?: string;
  ref?: Ref<ViewInstance>;
}

/** What can be pressed by finger, pointer and keyboard, and shows it by fading. A finger gets at least 44 points. */
export const Touchable = ({
  role = 'button',
  style,
  pressedOpacity = 0.6,
  needsConnection = false,
  isInset = false,
  isPicture = false,
  longPressLabel,
  ...given
}: TouchableProps) => {
  const isOffline = needsConnection && use(NetInfoContext)?.isConnected === false;
  const props = isOffline ? { ...given, disabled: true } : given;
  const reach = useReach(props.onLayout);
  return (
    <Pressable
      role={role}
      {...pressByKeyboard(role, props, longPressLabel)}
      {...props}
      {...(isPicture && pictureCalled(props['aria-label'], props.children))}
      {...(!isInset && reach)}
      onPress={notingPress(props.onPress)}
      style={({ pressed }) => [style, isOffline && unusableStyle, pressed && { opacity: pressedOpacity }]}
    />
  );
};
