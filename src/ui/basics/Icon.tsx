import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ComponentType, lazy, Suspense } from 'react';
import type { StyleProp, TextProps, TextStyle } from 'react-native';

interface GlyphProps extends Pick<TextProps, 'aria-hidden'> {
  name: string;
  size: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}

/** Glyphs that are drawn by name, as each of `@expo/vector-icons` brings them. */
export type IconSet = ComponentType<GlyphProps>;

// The whole set is large, and few screens need it.
const CommunityIcons = lazy(() => import('@expo/vector-icons/MaterialCommunityIcons')) as unknown as IconSet;

export const iconSets: Record<'MATERIAL_ICON' | 'MATERIAL_COMMUNITY_ICON', IconSet> = {
  MATERIAL_ICON: MaterialIcons as unknown as IconSet,
  MATERIAL_COMMUNITY_ICON: (props) => (
    <Suspense fallback={null}>
      <CommunityIcons {...props} />
    </Suspense>
  ),
};

/** A picture beside a text or inside a control that has a name: assistive technology passes over it. */
export const Icon = ({ set: Glyph = iconSets.MATERIAL_ICON, ...props }: GlyphProps & { set?: IconSet }) => (
  <Glyph aria-hidden {...props} />
);
