import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS, layoutSizes } from '@/ui/theme';
import type { TilesRow } from './homeRows';
import { ProjectTile } from './ProjectTile';

const { GRID_PROJECT_MARGIN, GRID_PROJECT_WIDTH } = layoutSizes;

/** How many tiles stand side by side in a window of this width. */
export const countColumns = (width: number) =>
  Math.max(1, Math.floor((width - 2 * GRID_PROJECT_MARGIN) / GRID_PROJECT_WIDTH));

interface ProjectTilesProps extends Omit<ComponentProps<typeof ProjectTile>, 'item'> {
  row: TilesRow;
  columns: number;
}

export const ProjectTiles = ({ row, columns, ...tileProps }: ProjectTilesProps) => {
  const { projects, isInFolder, isFirst, isLast } = row;
  const missing = columns - projects.length;
  return (
    <View
      style={[
        styles.row,
        isFirst && styles.first,
        isInFolder && styles.inFolder,
        isInFolder && isLast && styles.last,
      ]}
    >
      {projects.map((item) => (
        <ProjectTile key={item.id} item={item} {...tileProps} />
      ))}
      {/* Keeps the tiles of the last row as wide as those above. */}
      <View style={{ flex: missing, marginHorizontal: missing * GRID_PROJECT_MARGIN }} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: GRID_PROJECT_MARGIN },
  first: { paddingTop: GRID_PROJECT_MARGIN },
  inFolder: { backgroundColor: CV_UI_COLORS.GREY_95 },
  last: { paddingBottom: GRID_PROJECT_MARGIN },
});
