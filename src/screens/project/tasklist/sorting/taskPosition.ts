import type { Id } from '@/data/model/server';
import type { Move } from './dragging';

/**
 * The position in the whole list, without the moved task, that a move among some of its tasks stands for: behind the
 * task that it has passed last. What lies hidden between the others stays where it is.
 */
export const getPositionInList = (tasksIds: readonly Id[], movable: readonly Id[], { from, to }: Move) => {
  const others = tasksIds.filter((id) => id !== movable[from]);
  const passed = others.indexOf(movable[to]!);
  return to > from ? passed + 1 : passed;
};
