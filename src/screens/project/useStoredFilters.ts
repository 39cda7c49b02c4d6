import { useEffect, useState } from 'react';
import { storageKeys } from '@/data/manager/LocalClient';
import type { Id } from '@/data/model/server';
import { useLocalClient } from '@/shell/localClient';
import { logError } from '@/shell/logError';
import { INITIAL_MEMBER_FILTER, INITIAL_TASK_FILTER, type TaskFilter } from './filters';

interface Filters {
  taskFilter: TaskFilter;
  /** `ALL_MEMBERS_FILTER_KEY`, `NO_MEMBER_FILTER_KEY` or the id of a member. */
  memberFilter: string;
}

/** The filters that this device remembers for a project. */
export const useStoredFilters = (projectId: Id) => {
  const localClient = useLocalClient();
  const [filters, setFilters] = useState<Partial<Filters>>({});
  const taskKey = `${storageKeys.TASK_FILTER}_${projectId}`;
  const memberKey = `${storageKeys.MEMBER_FILTER}_${projectId}`;

  useEffect(() => {
    const read = async (name: keyof Filters, key: string) => {
      const value: unknown = JSON.parse((await localClient.get(key)) ?? 'null');
      // What was chosen in the meantime counts.
      if (typeof value === 'string') setFilters((chosen) => ({ [name]: value, ...chosen }));
    };
    read('taskFilter', taskKey).catch(logError);
    read('memberFilter', memberKey).catch(logError);
  }, [localClient, taskKey, memberKey]);

  const choose = (name: keyof Filters, key: string) => (value: string) => {
    setFilters((others) => ({ ...others, [name]: value }));
    localClient.set(key, JSON.stringify(value)).catch(logError);
  };
  const { taskFilter = INITIAL_TASK_FILTER, memberFilter = INITIAL_MEMBER_FILTER } = filters;
  return {
    taskFilter,
    memberFilter,
    isFiltered: taskFilter !== INITIAL_TASK_FILTER || memberFilter !== INITIAL_MEMBER_FILTER,
    onSelectTaskFilter: choose('taskFilter', taskKey) as (filter: TaskFilter) => void,
    onSelectMember: choose('memberFilter', memberKey),
  };
};
