import { Text, type TextProps } from 'react-native';

/** Stands in for the icon fonts: the name of a glyph in place of its drawing. */
export default function Glyph({ name, style, ...props }: TextProps & { name: string }) {
  return (
    <Text {...props} style={style} testID="glyph">
      {name}
    </Text>
  );
}
