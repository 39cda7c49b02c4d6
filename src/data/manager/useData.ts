/*
 * Joins the selector, fetcher and modifier hooks in one call and merges their results. All three
 * hooks run at every drawing, with an empty list for what was not asked for, because React needs
 * the same hooks in the same order each time. The returned object then carries just the groups
 * whose lists were passed.
 */
import { type RequestStatus, RequestStatuses } from './Fetching';
import type { FetchOptions } from './FetchRuns';
import type { FetcherRecord, ModifierRecord, SelectorRecord } from './records';
import { type FetcherName, type Load, type Statuses, useFetchers } from './useFetchers';
import { type Modify, type Run, type Running, useModifiers } from './useModifiers';
import { type SelectedBy, useSelectors } from './useSelectors';

export type Fetchers = readonly FetcherRecord[];
export type Modifiers = readonly ModifierRecord[];
export type Selectors = readonly SelectorRecord[];

/** Only what was asked for is there: `data` with selectors, `modify` with modifiers and so on. */
export interface HandledData<S extends Selectors, F extends Fetchers, M extends Modifiers> {
  data: SelectedBy<S>;
  fetching: Statuses<FetcherName<F>>;
  load: Load;
  run: Run<M>;
  modify: Modify<M>;
  modifying: Running<M>;
  abort: (key: FetcherName<F> | M[number]['requestName']) => void;
  requesting: boolean;
  /** Always 0; `useCurrentRequestCounter` gives the live count. */
  currentRequestsCounter: number;
}

export interface DataOptions<S extends Selectors, F extends Fetchers, M extends Modifiers>
  extends FetchOptions {
  selectors?: S;
  fetchers?: F;
  modifiers?: M;
  logProxyInfo?: boolean;
}

const NONE: readonly never[] = [];

/** All that a view needs of the data layer in one binding. */
export const useData = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>({
  selectors,
  fetchers,
  modifiers,
  logProxyInfo,
  ...options
}: DataOptions<S, F, M>) => {
  const data = useSelectors<Selectors>(selectors ?? NONE, logProxyInfo);
  const fetches = useFetchers<Fetchers>(fetchers ?? NONE, options);
  // What is left of the options goes to the fetchers and also serves as the handlers of the
  // modifiers.
  const modifications = useModifiers<Modifiers>(modifiers ?? NONE, options);
  const statuses: RequestStatus[] = Object.values(fetches.fetching);
  const requests = {
    abort: (key: string) => {
      // A key may name a fetcher or a modifier, so both sides are told; the modifiers ignore a
      // name that has no controller.
      fetches.abort(key);
      modifications.abort(key);
    },
    requesting:
      statuses.includes(RequestStatuses.PENDING) || Object.values(modifications.modifying).includes(true),
  };
  // What counts is whether a list was passed, not whether it has entries: an empty array is
  // truthy, so `fetchers: []` still gives `load` and an empty `fetching`.
  return {
    ...(selectors && { data }),
    ...(fetchers && { fetching: fetches.fetching, load: fetches.load }),
    ...(modifiers && {
      run: modifications.run,
      modify: modifications.modify,
      modifying: modifications.modifying,
    }),
    ...((fetchers || modifiers) && requests),
    currentRequestsCounter: 0,
  } as HandledData<S, F, M>;
};
