import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { layoutSizes } from '@/ui/theme';
import { FolderElement } from './FolderElement';
import type { ItemGroup } from './groupItems';
import { ProjectTile } from './ProjectTile';

const { GRID_PROJECT_MARGIN, GRID_PROJECT_WIDTH } = layoutSizes;

/** They fill up the last row, so that its tiles are as wide as those above. */
const FILLERS = ['1', '2', '3', '4', '5'];

interface HomeGroupProps extends Omit<ComponentProps<typeof ProjectTile>, 'item'> {
  group: ItemGroup;
  isClosed: boolean;
  onToggleFolder: (folderId: string) => void;
}

/** A folder with the tiles of its projects, or tiles without a folder. */
export const HomeGroup = ({ group, isClosed, onToggleFolder, ...tileProps }: HomeGroupProps) => {
  const { folder, projects } = group;
  const grid = !isClosed && projects.length > 0 && (
    <View style={[styles.grid, folder && styles.folderGrid]}>
      {projects.map((item) => (
        <ProjectTile key={item.id} item={item} {...tileProps} />
      ))}
      {FILLERS.map((key) => (
        <View key={key} style={styles.filler} />
      ))}
    </View>
  );
  if (!folder) return grid;
  return (
    <View style={styles.folder}>
      <FolderElement item={folder} isClosed={isClosed} onToggleFolder={onToggleFolder} />
      {grid}
    </View>
  );
};

const styles = StyleSheet.create({
  folder: { backgroundColor: CV_UI_COLORS.GREY_95 },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    marginTop: GRID_PROJECT_MARGIN,
    marginHorizontal: GRID_PROJECT_MARGIN,
  },
  folderGrid: { marginBottom: GRID_PROJECT_MARGIN },
  filler: { flexGrow: 1, flexBasis: GRID_PROJECT_WIDTH, height: 0 },
});
