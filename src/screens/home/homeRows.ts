import type { ItemView } from '@/data/store/projects/items.records';

type Item = Pick<ItemView, 'id' | 'project' | 'parentItemId'>;

interface ItemGroup<Shown> {
  folder?: Shown;
  projects: Shown[];
}

/** Each folder has a group for its projects; projects outside of folders share one with their neighbours. */
export const groupItems = <Shown extends Item>(items: readonly Shown[]) => {
  const groups: ItemGroup<Shown>[] = [];
  for (const item of items) {
    const group = groups.at(-1);
    if (!item.project) groups.push({ folder: item, projects: [] });
    else if (group && (item.parentItemId || !group.folder)) group.projects.push(item);
    else groups.push({ projects: [item] });
  }
  return groups;
};

interface FolderRow<Shown = ItemView> {
  key: string;
  folder: Shown;
  isClosed: boolean;
}

export interface TilesRow<Shown = ItemView> {
  key: string;
  projects: Shown[];
  isInFolder: boolean;
  /** Of its group. */
  isFirst: boolean;
  isLast: boolean;
}

const tilesRows = <Shown extends Item>({ folder, projects }: ItemGroup<Shown>, columns: number) =>
  Array.from({ length: Math.ceil(projects.length / columns) }, (_, index): TilesRow<Shown> => {
    const end = (index + 1) * columns;
    return {
      key: `${(folder ?? projects[0]!).id}-${index}`,
      projects: projects.slice(index * columns, end),
      isInFolder: folder !== undefined,
      isFirst: index === 0,
      isLast: end >= projects.length,
    };
  });

/** What the home lists from top to bottom. In rows, only those near the screen need to be drawn. */
export const homeRows = <Shown extends Item>(
  groups: readonly ItemGroup<Shown>[],
  closedFolderIds: readonly string[],
  columns: number,
) =>
  groups.flatMap((group): (FolderRow<Shown> | TilesRow<Shown>)[] => {
    const { folder } = group;
    if (!folder) return tilesRows(group, columns);
    const isClosed = closedFolderIds.includes(folder.id);
    return [{ key: folder.id, folder, isClosed }, ...(isClosed ? [] : tilesRows(group, columns))];
  });
