import { type ReactNode, useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { DataManager, type DataManagerOptions } from './DataManager';
import { QUARTER_OF_AN_HOUR } from './DataStore';
import { provided } from './provided';

export const [DataManagerContext, useDataManager] = provided<DataManager>('DataManagerContext');

/** Moves the time of the store every quarter of an hour, and at once when the app comes back to the front. */
const followTime = (manager: DataManager) => {
  let timer: ReturnType<typeof setTimeout>;
  const update = () => {
    clearTimeout(timer);
    manager.updateNow();
    timer = setTimeout(update, QUARTER_OF_AN_HOUR - (Date.now() % QUARTER_OF_AN_HOUR));
  };
  update();
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && update());
  return () => {
    clearTimeout(timer);
    subscription.remove();
  };
};

/** Owns the one data manager, built from what is given at first. */
export const DataProvider = ({ children, ...options }: DataManagerOptions & { children: ReactNode }) => {
  const [manager] = useState(() => new DataManager(options));
  useEffect(() => followTime(manager), [manager]);
  return <DataManagerContext value={manager}>{children}</DataManagerContext>;
};
