import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import type { ItemView } from '@/data/store/projects/items.records';
import { getExamplesFoldersIds } from '@/shell/settings';
import { useClosedFolders } from '@/shell/useClosedFolders';
import { groupItems, homeRows } from './homeRows';
import { countColumns } from './ProjectTiles';

const NONE: never[] = [];

/** What the home lists of the items, which are missing until the workspace is loaded. */
export const useHomeRows = (loadedItems: ItemView[] | undefined, userId: string | undefined) => {
  const items = loadedItems ?? NONE;
  const folders = useClosedFolders({ key: 'HOME_CLOSED_FOLDERS', userId, items });
  const { closedFolderIds, isRead, onToggleFolder } = folders;
  // Folders that close as soon as they are shown would make the first drawing jump.
  const isReady = loadedItems !== undefined && isRead;

  const columns = countColumns(useWindowDimensions().width);
  const groups = useMemo(() => groupItems(items), [items]);
  const rows = useMemo(
    () => (isReady ? homeRows(groups, closedFolderIds, columns) : NONE),
    [isReady, groups, closedFolderIds, columns],
  );

  const hasOnlyClosedExamples =
    groups.length === 1 && getExamplesFoldersIds(items).some((id) => closedFolderIds.includes(id));
  const isInviting = isReady && (items.length === 0 || hasOnlyClosedExamples);
  return { rows, columns, isInviting, onToggleFolder };
};
