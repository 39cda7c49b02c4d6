import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { Icon, type IconSet } from '../basics/Icon';
import { iconLabel } from '../basics/iconLabels';
import { Touchable, type TouchableProps } from '../basics/Touchable';
import { THEME_COLORS } from '../theme';

interface HeaderIconProps extends Pick<TouchableProps, 'aria-label' | 'aria-expanded'> {
  name: string;
  set?: IconSet;
  size: number;
  color: string;
  style?: StyleProp<TextStyle>;
  /** Keeps the room of the icon. */
  isHidden?: boolean;
  onPress?: () => void;
  /** What lies over the icon. */
  children?: ReactNode;
}

export const HeaderIcon = ({
  name,
  set,
  size,
  color,
  style,
  isHidden,
  onPress,
  children,
  ...label
}: HeaderIconProps) => (
  <Touchable
    aria-label={iconLabel(name)}
    aria-hidden={isHidden}
    disabled={isHidden}
    onPress={onPress}
    {...label}
  >
    <Icon
      name={name}
      set={set}
      size={size}
      style={[style, { color: isHidden ? THEME_COLORS.TRANSPARENT : color }]}
    />
    {children}
  </Touchable>
);
