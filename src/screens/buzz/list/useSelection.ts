import { useCallback, useMemo, useState } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import type { Id } from '@/data/model/server';
import { deleteBuzz, deleteBuzzs, updateSeenBuzzs } from '@/data/store/accounts/buzzs.records';
import { useModifiers } from '@/shell/requests';
import { useBackPress } from '@/shell/useBackPress';

const NONE: ReadonlySet<Id> = new Set();

/** The ticked buzzes, and what is done to them. Only those count that are still listed. */
export const useSelection = (listedIds: readonly Id[]) => {
  const { collections } = useDataManager().getStore();
  const { run, modifying } = useModifiers([updateSeenBuzzs, deleteBuzzs, deleteBuzz]);
  const [ticked, setTicked] = useState(NONE);
  const selectedIds = useMemo(() => listedIds.filter((id) => ticked.has(id)), [listedIds, ticked]);
  const areAllSelected = selectedIds.length > 0 && selectedIds.length === listedIds.length;
  useBackPress(() => setTicked(NONE), selectedIds.length > 0);

  const select = useCallback((buzzId: Id, isSelected: boolean) => {
    setTicked((before) => {
      const after = new Set(before);
      if (isSelected) after.add(buzzId);
      else after.delete(buzzId);
      return after;
    });
  }, []);
  const deleteOne = useCallback(
    (id: Id) => {
      select(id, false);
      run('deleteBuzz', { notification: { id } });
    },
    [select, run],
  );

  const changeAll = async (change: 'updateSeenBuzzs' | 'deleteBuzzs', notificationIds: readonly Id[]) => {
    if (notificationIds.length === 0) return;
    setTicked(NONE);
    if (!(await run(change, { notificationIds }))) setTicked((since) => new Set([...selectedIds, ...since]));
  };
  const isUnseen = (id: Id) => !collections.get('buzzs').getEntity(id)?.seen;

  return {
    ticked,
    areAllSelected,
    isEmpty: listedIds.length === 0,
    canChange: selectedIds.length > 0 && !modifying.deleteBuzzs,
    isDeleting: modifying.deleteBuzzs || modifying.deleteBuzz,
    select,
    deleteOne,
    toggleAll: () => setTicked(areAllSelected ? NONE : new Set(listedIds)),
    markAsRead: () => changeAll('updateSeenBuzzs', selectedIds.filter(isUnseen)),
    deleteSelected: () => changeAll('deleteBuzzs', selectedIds),
  };
};

export type Selection = ReturnType<typeof useSelection>;
