import type { ReactNode } from 'react';
import { type RequestStatus, RequestStatuses } from './Fetching';
import type { FetchOptions } from './FetchRuns';
import type { FetcherRecord, ModifierRecord, SelectorRecord } from './records';
import { type FetcherName, type Statuses, useFetchers } from './useFetchers';
import { type Modify, type Running, useModifiers } from './useModifiers';
import { type SelectedBy, useSelectors } from './useSelectors';

type Fetchers = readonly FetcherRecord[];
type Modifiers = readonly ModifierRecord[];
type Selectors = readonly SelectorRecord[];

/** What a data handler gives its child: only the fields of what it was given itself. */
export interface HandledData<S extends Selectors, F extends Fetchers, M extends Modifiers> {
  data: SelectedBy<S>;
  fetching: Statuses<FetcherName<F>>;
  modify: Modify<M>;
  modifying: Running<M>;
  abort: (key: FetcherName<F> | M[number]['requestName']) => void;
  requesting: boolean;
  currentRequestsCounter: number;
}

export interface DataHandlerProps<S extends Selectors, F extends Fetchers, M extends Modifiers>
  extends FetchOptions {
  selectors?: S;
  fetchers?: F;
  modifiers?: M;
  logProxyInfo?: boolean;
  children: (data: HandledData<S, F, M>) => ReactNode;
}

const NONE: readonly never[] = [];

/** The bindings as a view around a child that it draws. */
export const DataHandler = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>({
  selectors,
  fetchers,
  modifiers,
  logProxyInfo,
  children,
  ...handlers
}: DataHandlerProps<S, F, M>) => {
  const data = useSelectors<Selectors>(selectors ?? NONE, logProxyInfo);
  const fetches = useFetchers<Fetchers>(fetchers ?? NONE, handlers);
  const modifications = useModifiers<Modifiers>(modifiers ?? NONE, handlers);
  const statuses: RequestStatus[] = Object.values(fetches.fetching);
  const requests = {
    abort: (key: string) => {
      fetches.abort(key);
      modifications.abort(key);
    },
    requesting:
      statuses.includes(RequestStatuses.PENDING) || Object.values(modifications.modifying).includes(true),
  };
  return children({
    ...(selectors && { data }),
    ...(fetchers && { fetching: fetches.fetching }),
    ...(modifiers && { modify: modifications.modify, modifying: modifications.modifying }),
    ...((fetchers || modifiers) && requests),
    currentRequestsCounter: 0,
  } as HandledData<S, F, M>);
};
