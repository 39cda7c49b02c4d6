import { useState, useSyncExternalStore } from 'react';
import { useDataManager } from './DataProvider';
import type { SelectorRecord } from './records';
import { Selection } from './Selection';

type Selected<Selector> = Selector extends SelectorRecord<any, infer Values> ? Values : never;

/** The values of all selectors; of two with the same name the later one counts. */
export type SelectedBy<Selectors extends readonly unknown[]> = Selectors extends readonly [
  ...infer Before,
  infer Last,
]
  ? Omit<SelectedBy<Before>, keyof Selected<Last>> & Selected<Last>
  : unknown;

/** Selected data, which draws the view again when a part changes that it has read. */
export const useSelectors = <const Selectors extends readonly SelectorRecord[]>(
  selectors: Selectors,
  logsChanges = false,
) => {
  const manager = useDataManager();
  const [selection] = useState(() => new Selection(manager, logsChanges));
  const data = selection.select(selectors);
  useSyncExternalStore(selection.listen, selection.getVersion);
  return data as SelectedBy<Selectors>;
};

export const useSelector = <Selector extends SelectorRecord>(selector: Selector) => useSelectors([selector]);
