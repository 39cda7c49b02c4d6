import type { ReactNode } from 'react';
import {
  type DataOptions,
  type Fetchers,
  type HandledData,
  type Modifiers,
  type Selectors,
  useData,
} from './useData';

interface DataHandlerProps<S extends Selectors, F extends Fetchers, M extends Modifiers>
  extends DataOptions<S, F, M> {
  children: (data: HandledData<S, F, M>) => ReactNode;
}

/** `useData` as a view around the child that it draws. */
export const DataHandler = <
  const S extends Selectors = readonly [],
  const F extends Fetchers = readonly [],
  const M extends Modifiers = readonly [],
>({
  children,
  ...options
}: DataHandlerProps<S, F, M>) => children(useData<S, F, M>(options));
