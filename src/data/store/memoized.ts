import { areDeeplyEqual } from '@/data/manager/areDeeplyEqual';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';

/** Makes selectors that each give the same object as long as what they select is the same. */
export const memoized =
  <Selected extends object, Param = void>(select: (context: { store: Store; param: Param }) => Selected) =>
  () => {
    let last: Selected | undefined;
    return selector<Selected, Param>((context) => {
      const selected = select(context);
      if (!last || !areDeeplyEqual(last, selected)) last = selected;
      return last;
    });
  };
