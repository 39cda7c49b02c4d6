import { useRef } from 'react';
import { type LayoutChangeEvent, type ScrollViewInstance, View } from 'react-native';
import { getPreferences } from '@/data/store/accounts/preferences.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { ScrollView } from '../basics/ScrollView';
import { PROJECT_COLORS_PANEL } from '../theme';
import { CONTAINER_SIZE, type ColorHandlers, colorCellStyles, ProjectColorCell } from './ProjectColorCell';

interface ProjectColorPaletteProps extends ColorHandlers {
  /** They come before the user's own; the presets unless told otherwise. */
  colors?: readonly string[];
  selectedColor: string;
}

const presets = PROJECT_COLORS_PANEL.map(({ PRIMARY }) => PRIMARY);

/** The colours that a project can be given, in a row. Each is "#" and six digits. */
export const ProjectColorPalette = ({
  colors = presets,
  selectedColor,
  ...handlers
}: ProjectColorPaletteProps) => {
  const { preferences } = useSelectors([getPreferences()]);
  const strip = useRef<ScrollViewInstance>(null);
  const own = preferences?.projectColors ?? [];
  // A colour of the user's own may be one of the others.
  const all = [...new Set([...colors, ...own.map((color) => `#${color}`)])];
  const selectedIndex = all.findIndex((color) => color.toUpperCase() === selectedColor.toUpperCase());

  const width = useRef(0);
  const showSelected = () => {
    const hidden = (selectedIndex + 1) * CONTAINER_SIZE - width.current;
    if (width.current > 0 && hidden > 0) strip.current?.scrollTo({ x: hidden, animated: true });
  };
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    width.current = nativeEvent.layout.width;
    showSelected();
  };

  return (
    <View role="radiogroup" aria-label={t('projectSettings.projectColorLabel')} style={colorCellStyles.row}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        onLayout={measure}
        // A colour that has just been mixed comes at the end.
        onContentSizeChange={showSelected}
      >
        {all.map((color, index) => (
          <ProjectColorCell key={color} color={color} isSelected={index === selectedIndex} {...handlers} />
        ))}
      </ScrollView>
    </View>
  );
};
