import { useCallback, useEffect, useState } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import type { Id } from '@/data/model/server';
import { updateSeenBuzz } from '@/data/store/accounts/buzzs.records';
import { useKept } from '@/shell/keptPlaces';
import { useApiData } from '@/shell/requests';

/** Marks each buzz once. While the first page loads the requests wait: its answer would not know of them. */
export const useMarkSeen = (isFetching: boolean, isInBackground = false) => {
  const { collections } = useDataManager().getStore();
  const { run } = useApiData({ modifiers: [updateSeenBuzz], isInBackground });
  const [queue, setQueue] = useState<readonly Id[]>([]);
  /** Whoever opens a buzz and whoever presses its button mark the same one. */
  const marking = useKept('buzzes being marked', () => new Set<Id>()).current;

  useEffect(() => {
    if (isFetching || queue.length === 0) return;
    setQueue((ids) => ids.filter((id) => !queue.includes(id)));
    for (const buzzId of queue) {
      if (marking.has(buzzId) || collections.get('buzzs').getEntity(buzzId)?.seen) continue;
      marking.add(buzzId);
      run('updateSeenBuzz', { buzzId, seen: true }).then(() => marking.delete(buzzId));
    }
  }, [isFetching, queue, marking, collections, run]);

  return useCallback((buzzId: Id) => setQueue((ids) => [...ids, buzzId]), []);
};
