/*
 * Fetches what the records of a view ask for and reports how each request stands. One `FetchRuns`
 * per mounted view is opened by an effect and, after every drawing, told the current records and
 * options. The statuses come back from the manager through its fetching listener.
 */
import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { useDataManager } from './DataProvider';
import type { RequestStatus } from './Fetching';
import { type FetchOptions, FetchRuns, type LoadStatus } from './FetchRuns';
import type { FetcherRecord } from './records';
import { untracked } from './tracking';

export type FetcherName<Fetchers extends readonly FetcherRecord[]> = Fetchers[number]['requestName'];
export type Statuses<Name extends string> = { readonly [Key in Name]: RequestStatus };

/** How it stands with all that a view fetches. */
export interface Load {
  status: LoadStatus;
  retry: () => void;
}

/** Fetches when the view is first drawn and whenever a parameter changes. */
export const useFetchers = <const Fetchers extends readonly FetcherRecord[]>(
  fetchers: Fetchers,
  options: FetchOptions = {},
) => {
  const manager = useDataManager();
  const [runs] = useState(() => new FetchRuns(manager));
  const current = fetchers.map((fetcher) => ({ ...fetcher, param: untracked(fetcher.param) }));

  // Effects run in the order they are declared, so the runs are open before the first `follow`.
  // What `open` returns is handed to React as the cleanup.
  useEffect(() => runs.open(), [runs]);
  // After every drawing: the parameters tell what to fetch, not React.
  useEffect(() => runs.follow(current, options));

  // The snapshot is a JSON string because `useSyncExternalStore` compares snapshots by identity:
  // an object built at each call would look like a change each time, while equal statuses give
  // equal strings.
  const getStatuses = () =>
    JSON.stringify(
      Object.fromEntries(
        current.map(({ requestName, param }) => [
          requestName,
          manager.fetching.getStatus(requestName, param),
        ]),
      ),
    );
  const statuses = useSyncExternalStore(manager.listenFetching, getStatuses);
  // Parsed again only when the string differs, so `fetching` stays the same object while no status
  // changes.
  const fetching = useMemo((): Statuses<FetcherName<Fetchers>> => JSON.parse(statuses), [statuses]);
  const status = useSyncExternalStore(manager.listenFetching, () => runs.getLoadStatus(current, options));
  const load: Load = { status, retry: () => runs.retry(current, options) };
  return { fetching, load, abort: runs.abort as (key: FetcherName<Fetchers>) => void };
};

export const useFetcher = <Fetcher extends FetcherRecord>(fetcher: Fetcher, options?: FetchOptions) => {
  const { fetching, abort } = useFetchers([fetcher], options);
  const name: Fetcher['requestName'] = fetcher.requestName;
  return { fetching: fetching[name], abort: () => abort(name) };
};
