import type { Store } from '@/data/manager/storeTypes';
import type { Timelog } from '@/data/model';
import { computeTimelog } from '@/data/rules/timelogs';

type Amounts = Partial<Pick<Timelog, 'estimated' | 'achieved' | 'remaining'>>;

/** Stores a timelog with its total. */
export const setTimelog = (store: Store, timelog: Timelog) =>
  store.collections.get('taskTimelogs').setEntity(computeTimelog(timelog));

/** The same with new amounts, which also show as the computed ones until all of the member's are added up. */
export const setGlobalTimelog = (store: Store, timelog: Timelog, values: Amounts) =>
  setTimelog(store, {
    ...timelog,
    ...(values.estimated !== undefined && { computedEstimated: values.estimated }),
    ...(values.achieved !== undefined && { computedAchieved: values.achieved }),
    ...(values.remaining !== undefined && { computedRemaining: values.remaining }),
  });
