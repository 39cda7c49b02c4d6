import type { ReactNode } from 'react';
import type { ModifierRecord } from '@/data/manager/records';
import {
  type Fetchers,
  type HandledData,
  type Modifiers,
  type Selectors,
  useData,
} from '@/data/manager/useData';
import * as modifications from '@/data/manager/useModifiers';
import { useNetInfo } from './connectivity';
import { useGlobalRequestHandlers } from './globalRequestHandlers';
import { useComeback } from './useComeback';

export { failureOf } from '@/data/manager/errors';
export { useCurrentRequestCounter, useIsSaving } from '@/data/manager/useCurrentRequestCounter';
export type { Load } from '@/data/manager/useFetchers';
export { useSelector, useSelectors } from '@/data/manager/useSelectors';
export { takeRefusal } from './globalRequestHandlers';

export const useModifiers = <const M extends Modifiers>(modifiers: M) =>
  modifications.useModifiers(modifiers, useGlobalRequestHandlers());

export const useModifier = <M extends ModifierRecord>(modifier: M) =>
  modifications.useModifier(modifier, useGlobalRequestHandlers());

interface ApiOptions<S extends Selectors, F extends Fetchers, M extends Modifiers> {
  selectors?: S;
  fetchers?: F;
  modifiers?: M;
  /** For work that the user neither asked for nor looks at: its failures lead nowhere and get no general message. */
  isInBackground?: boolean;
}

type ApiData<S extends Selectors, F extends Fetchers, M extends Modifiers> = HandledData<S, F, M> & {
  isConnected: boolean;
};

/**
 * Selects, fetches and modifies with the global handlers. Nothing is fetched while the phone is offline; what is
 * missing or has failed is fetched when the connection or the app comes back.
 */
export const useApiData = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>({
  isInBackground,
  ...records
}: ApiOptions<S, F, M>): ApiData<S, F, M> => {
  const handlers = useGlobalRequestHandlers(isInBackground);
  const { isConnected } = useNetInfo();
  const data = useData<S, F, M>({ ...handlers, ...records, runsLatecomers: true, isOffline: !isConnected });
  useComeback(records.fetchers && data.load.retry);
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
}: ApiOptions<S, F, M> & { children: (data: ApiData<S, F, M>) => ReactNode }) =>
  children(useApiData<S, F, M>(options));
