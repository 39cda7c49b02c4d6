import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { Icon } from '../basics/Icon';
import { type GlyphName, iconLabel } from '../basics/iconLabels';
import { Touchable, type TouchableProps } from '../basics/Touchable';
import { fontSizes, THEME_COLORS, unusableStyle } from '../theme';
import { useHeaderColors } from './headerColors';

interface HeaderIconProps
  extends Pick<TouchableProps, 'ref' | 'aria-label' | 'aria-expanded' | 'disabled' | 'needsConnection'> {
  size?: number;
  /** Where it stands on another ground than a header. */
  color?: string;
  style?: StyleProp<TextStyle>;
  /** Keeps the room of the icon. */
  isHidden?: boolean;
  onPress?: () => void;
  /** What lies over the icon. */
  children?: ReactNode;
}

/** A button of the header, in the colour of its title. */
export const HeaderIcon = ({
  name,
  size = fontSizes.XXXXL,
  color,
  style,
  isHidden,
  disabled,
  children,
  'aria-label': label = iconLabel(name),
  ...props
}: HeaderIconProps & GlyphName<'name'>) => {
  const { textColor } = useHeaderColors();
  return (
    <Touchable
      aria-label={label}
      aria-hidden={isHidden}
      disabled={isHidden || disabled}
      style={disabled && unusableStyle}
      {...props}
    >
      <Icon
        name={name}
        size={size}
        style={[style, { color: isHidden ? THEME_COLORS.TRANSPARENT : (color ?? textColor) }]}
      />
      {children}
    </Touchable>
  );
};
