import { useEffect, useMemo, useState } from 'react';
import { storageKeys } from '@/data/manager/LocalClient';
import type { ItemView } from '@/data/store/projects';
import { useLocalClient } from './localClient';
import { logError } from './logError';
import { getExamplesFoldersIds } from './settings';

type Ids = readonly string[];

const readIds = (text: string | null): Ids | null => {
  const value: unknown = JSON.parse(text ?? 'null');
  return Array.isArray(value) ? value : null;
};

interface Place {
  /** Each place that shows folders remembers them for itself. */
  key: 'SIDEBAR_CLOSED_FOLDERS' | 'HOME_CLOSED_FOLDERS';
  userId: string | undefined;
  items: readonly ItemView[];
}

/** Which folders are shown closed: what this user left on this device, else the examples. */
export const useClosedFolders = ({ key, userId, items }: Place) => {
  const localClient = useLocalClient();
  const entry = `${storageKeys[key]}_${userId}`;
  const [chosenIds, setChosenIds] = useState<Ids | null>(null);
  const [isRead, setIsRead] = useState(false);
  const closedFolderIds = useMemo(() => chosenIds ?? getExamplesFoldersIds(items), [chosenIds, items]);

  useEffect(() => {
    localClient
      .get(entry)
      .then((text) => setChosenIds((ids) => ids ?? readIds(text)))
      .catch(logError)
      .finally(() => setIsRead(true));
  }, [localClient, entry]);

  const onToggleFolder = (folderId: string) => {
    const others = closedFolderIds.filter((id) => id !== folderId);
    const ids = others.length < closedFolderIds.length ? others : [...others, folderId];
    setChosenIds(ids);
    localClient.set(entry, JSON.stringify(ids)).catch(logError);
  };
  return { closedFolderIds, isRead, onToggleFolder };
};
