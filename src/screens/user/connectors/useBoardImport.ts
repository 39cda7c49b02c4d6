import { useEffect, useState } from 'react';
import type { Connector } from '@/data/model/connectors';
import { importConnectorProjects, refetchConnector } from '@/data/store/accounts/connectors.records';
import { updateWorkspace } from '@/data/store/accounts/workspace.records';
import { useApiData, useModifiers } from '@/shell/requests';

export type Board = Connector['externalResources'][number];

const CHECK_INTERVAL = 5000;
const CHECKS = 12;
const RESET_DELAY = 3000;

const importedAt = (board: Board | undefined) => (board?.createdAt ? Date.parse(board.createdAt) : 0);

/** The service tells of an import only by the date of each board's last one. */
const getImportProgress = (before: readonly Board[], now: readonly Board[] = []) => {
  const imported = before.filter((old) => importedAt(now.find(({ id }) => id === old.id)) > importedAt(old));
  return Math.floor((100 * imported.length) / before.length);
};

/** Imports boards and watches them arrive. There is a progress, in percent, only while it does. */
export const useBoardImport = (connector: Connector | undefined) => {
  const { run } = useModifiers([importConnectorProjects]);
  const { run: reload } = useApiData({
    modifiers: [refetchConnector, updateWorkspace],
    isInBackground: true,
  });
  /** The boards as they were at the start. */
  const [started, setStarted] = useState<readonly Board[]>();
  const [hasGivenUp, setHasGivenUp] = useState(false);
  const connectorId = connector?.id;
  const importProgress = started && getImportProgress(started, connector?.externalResources);
  const isComplete = importProgress === 100;
  const isOver = isComplete || hasGivenUp;

  useEffect(() => {
    if (!started || !connectorId || isOver) return;
    let checksLeft = CHECKS;
    const interval = setInterval(async () => {
      checksLeft -= 1;
      const isLast = checksLeft === 0;
      if (isLast) clearInterval(interval);
      await reload('refetchConnector', { connectorId });
      if (isLast) setHasGivenUp(true);
    }, CHECK_INTERVAL);
    return () => clearInterval(interval);
  }, [started, connectorId, isOver, reload]);

  useEffect(() => {
    if (!started || !isOver) return;
    reload('updateWorkspace');
    const timer = setTimeout(() => setStarted(undefined), isComplete ? RESET_DELAY : 0);
    return () => clearTimeout(timer);
  }, [started, isOver, isComplete, reload]);

  const startImport = async (boards: readonly Board[]) => {
    if (!connectorId) return;
    setStarted(boards);
    setHasGivenUp(false);
    const resourcesIds = boards.map(({ id }) => id);
    if (!(await run('importConnectorProjects', { connectorId, resourcesIds }))) setStarted(undefined);
  };

  return { importProgress, startImport };
};
