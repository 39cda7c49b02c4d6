import { type ReactNode, useEffect, useState } from 'react';
import { defineContext } from '@/data/manager/contexts';
import { DataManager, type DataManagerOptions } from '@/data/manager/DataManager';

export interface LegacyData {
  dataManager: DataManager;
  logError: (error: unknown) => void;
}

export const LegacyDataContext = defineContext<LegacyData | null>(null);

/** Publishes anew at every change: the handlers below it don't listen by themselves. */
export const LegacyDataProvider = ({
  children,
  ...options
}: DataManagerOptions & { children: ReactNode }) => {
  const [data, setData] = useState(() => ({
    dataManager: new DataManager(options),
    logError: options.logError,
  }));
  const { dataManager } = data;

  useEffect(() => {
    const publish = () => setData((known) => ({ ...known }));
    const { listenData, listenFetching, listenCurrentRequestsCounter } = dataManager;
    const endings = [listenData, listenFetching, listenCurrentRequestsCounter].map((listen) =>
      listen(publish),
    );
    // The handlers have begun their fetches before this runs.
    publish();
    return () => {
      for (const end of endings) end();
    };
  }, [dataManager]);

  return <LegacyDataContext value={data}>{children}</LegacyDataContext>;
};
