import { useEffect, useMemo, useState } from 'react';
import type { Id } from '@/data/model/server';
import { prefersReducedMotion } from '@/platform/reducedMotion';
import { TICKED_STAY } from '@/ui/tasks/useTick';
import type { ShownTasks } from './shownTasks';

interface Ticked {
  id: Id;
  group: 'importantIds' | 'openIds';
  index: number;
}

/** Those among the open rows that are completed now, with their places. */
export const findTicked = (drawn: ShownTasks, next: ShownTasks): Ticked[] => {
  const completed = new Set(next.tasklist?.completedTasksIds);
  return (['importantIds', 'openIds'] as const).flatMap((group) =>
    drawn[group].flatMap((id, index) => (completed.has(id) ? [{ id, group, index }] : [])),
  );
};

export const keepInPlace = (shown: ShownTasks, ticked: readonly Ticked[]): ShownTasks => {
  if (ticked.length === 0) return shown;
  const completedIds = shown.completedIds.filter((id) => !ticked.some((task) => task.id === id));
  const kept = { ...shown, importantIds: [...shown.importantIds], openIds: [...shown.openIds], completedIds };
  for (const { id, group, index } of ticked) kept[group].splice(index, 0, id);
  return kept;
};

/** The store has a ticked task among the completed ones at once. Its row stays for a moment, to be seen ticked. */
export const useTickedRows = (shownTasks: ShownTasks) => {
  const [state, setState] = useState({ of: shownTasks, ticked: [] as Ticked[] });
  if (state.of !== shownTasks && !prefersReducedMotion()) {
    setState({ of: shownTasks, ticked: findTicked(keepInPlace(state.of, state.ticked), shownTasks) });
  }
  const { ticked } = state;

  const names = ticked.map(({ id }) => id).join();
  useEffect(() => {
    if (!names) return;
    const timer = setTimeout(() => setState(({ of }) => ({ of, ticked: [] })), TICKED_STAY);
    return () => clearTimeout(timer);
  }, [names]);

  return {
    drawnTasks: useMemo(() => keepInPlace(shownTasks, ticked), [shownTasks, ticked]),
    isTicked: (taskId: Id) => ticked.some(({ id }) => id === taskId),
  };
};
