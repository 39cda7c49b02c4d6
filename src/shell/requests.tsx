import type { ReactNode } from 'react';
import type { FetcherRecord, ModifierRecord } from '@/data/manager/records';
import {
  type DataOptions,
  type Fetchers,
  type HandledData,
  type Modifiers,
  type Selectors,
  useData,
} from '@/data/manager/useData';
import * as fetches from '@/data/manager/useFetchers';
import * as modifications from '@/data/manager/useModifiers';
import { useNetInfo } from './connectivity';
import { useGlobalRequestHandlers } from './globalRequestHandlers';

export { useCurrentRequestCounter } from '@/data/manager/useCurrentRequestCounter';
export { useSelector, useSelectors } from '@/data/manager/useSelectors';
export { API_VERSION_NOT_SUPPORTED_STATUS_CODE, useGlobalRequestHandlers } from './globalRequestHandlers';

export const useFetchers = <const F extends Fetchers>(fetchers: F) =>
  fetches.useFetchers(fetchers, useGlobalRequestHandlers());

export const useFetcher = <F extends FetcherRecord>(fetcher: F) =>
  fetches.useFetcher(fetcher, useGlobalRequestHandlers());

export const useModifiers = <const M extends Modifiers>(modifiers: M) =>
  modifications.useModifiers(modifiers, useGlobalRequestHandlers());

export const useModifier = <M extends ModifierRecord>(modifier: M) =>
  modifications.useModifier(modifier, useGlobalRequestHandlers());

type ApiData<S extends Selectors, F extends Fetchers, M extends Modifiers> = HandledData<S, F, M> & {
  isConnected: boolean;
};

/**
 * Selects, fetches and modifies with the global handlers. Nothing is fetched while the phone is offline; what a
 * view could not fetch then, it fetches when the connection returns.
 */
export const useApiData = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>(
  options: DataOptions<S, F, M>,
): ApiData<S, F, M> => {
  const handlers = useGlobalRequestHandlers();
  const { isConnected } = useNetInfo();
  const fetchers = isConnected ? options.fetchers : options.fetchers && ([] as Fetchers as F);
  const data = useData<S, F, M>({ ...handlers, runsLatecomers: true, ...options, fetchers });
  return { ...data, isConnected };
};

/** `useApiData` as a view around the child that it draws. */
export const ApiDataHandler = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>({
  children,
  ...options
}: DataOptions<S, F, M> & { children: (data: ApiData<S, F, M>) => ReactNode }) =>
  children(useApiData<S, F, M>(options));
