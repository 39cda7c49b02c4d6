import type { Id } from '@/data/model/server';
import { useKeptState } from '@/shell/keptPlaces';

interface Typed {
  text: string;
  /** Where a task should have gone. */
  tasklistId?: Id;
}

const NOTHING: Typed = { text: '' };

/**
 * A text that adds something. What wasn't saved comes back, one text after the other, each when the field is free. With a
 * name it outlives the view: the service may refuse it when another screen is open.
 */
export const useNewText = (keptAs: string | undefined, first = '') => {
  const [[typed = NOTHING], change, getLatest] = useKeptState(keptAs, (): readonly Typed[] => [
    { text: first },
  ]);
  return {
    ...typed,
    /** By the time of an answer, or of a second press. */
    getLatest: () => getLatest()[0]?.text ?? '',
    type: (text: string) => change(([typed, ...waiting]) => [{ ...typed, text }, ...waiting]),
    /** It was sent, or given up. */
    leave: () => change(([, ...waiting]) => waiting),
    putBack: (unsaved: Typed) =>
      change(([typed, ...waiting]) => (typed?.text ? [typed, ...waiting, unsaved] : [unsaved, ...waiting])),
  };
};
