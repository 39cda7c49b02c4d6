import { useMemo } from 'react';
import type { ItemView } from '@/data/store/projects/items.records';
import { getExamplesFoldersIds } from './settings';
import { useStored } from './useStored';

interface Place {
  /** Each place that shows folders remembers them for itself. */
  key: 'SIDEBAR_CLOSED_FOLDERS' | 'HOME_CLOSED_FOLDERS';
  userId: string | undefined;
  items: readonly ItemView[];
}

/** Which folders are shown closed: what this user left on this device, else the examples. */
export const useClosedFolders = ({ key, userId, items }: Place) => {
  const examplesIds = useMemo(() => getExamplesFoldersIds(items), [items]);
  const [closedFolderIds, setClosedFolderIds, isRead] = useStored([key, userId], examplesIds);

  const onToggleFolder = (folderId: string) => {
    const others = closedFolderIds.filter((id) => id !== folderId);
    setClosedFolderIds(others.length < closedFolderIds.length ? others : [...others, folderId]);
  };
  return { closedFolderIds, isRead, onToggleFolder };
};
