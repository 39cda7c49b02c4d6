import type { Store } from '@/data/manager/storeTypes';
import type { Timelog } from '@/data/model';

const notBuilt = (): never => {
  throw new Error('Not built yet');
};

/** Stores a timelog with its total. */
export const setTimelog = (_store: Store, _timelog: Timelog): void => notBuilt();

/** The same for a member's timelog over the whole task, whose new values show before the totals are worked out. */
export const setGlobalTimelog = (
  _store: Store,
  _timelog: Timelog,
  _values: Partial<Pick<Timelog, 'estimated' | 'achieved' | 'remaining'>>,
): void => notBuilt();
