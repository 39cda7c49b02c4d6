import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { iconFamilies } from '../theme';
import glyphs from './glyphs.json';

/**
 * One of the Material icons or, behind `community:`, of the Material Community icons. The fonts hold only those in
 * use: `npm run fonts -- <name>` adds one.
 */
export type Glyph = keyof typeof glyphs;

interface IconProps {
  name: Glyph;
  size: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}

/** A picture beside a text or inside a control that has a name: assistive technology passes over it. */
export const Icon = ({ name, size, color, style }: IconProps) => (
  <Text
    aria-hidden
    allowFontScaling={false}
    selectable={false}
    style={[
      { fontSize: size, color },
      style,
      name.startsWith('community:') ? styles.community : styles.material,
    ]}
  >
    {String.fromCodePoint(glyphs[name])}
  </Text>
);

const upright = { fontWeight: 'normal', fontStyle: 'normal' } as const;

const styles = StyleSheet.create({
  material: { ...upright, fontFamily: iconFamilies.MATERIAL_ICON },
  community: { ...upright, fontFamily: iconFamilies.MATERIAL_COMMUNITY_ICON },
});
