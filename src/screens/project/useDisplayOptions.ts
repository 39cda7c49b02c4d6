import { storageKeys } from '@/data/manager/LocalClient';
import type { Id } from '@/data/model/server';
import { getLocalStorageData, updateLocalStorageData } from '@/data/store/accounts/preferences.records';
import { useModifiers, useSelectors } from '@/shell/requests';
import {
  DEFAULT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW,
  DEFAULT_DISPLAY_TASK_DATE,
  DEFAULT_DISPLAY_TASK_NUMBER,
  type DisplayTaskDate,
} from '@/ui/tasks/filters';
import { getLocalStorageDbData, setLocalStorageDbData } from './displayPreferences';

const { PROJECT_DISPLAY_TASK_NUMBER_KEY, DISPLAY_FILTER_VALUE_KEY } = storageKeys;
const { PROJECT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW } = storageKeys;

/** How the user wants to see a project's tasks, on all devices, and the ways to change it. */
export const useDisplayOptions = (projectId: Id) => {
  const { localStorageData } = useSelectors([getLocalStorageData()]);
  const { run } = useModifiers([updateLocalStorageData]);

  const read = <Value>(option: string, initial: Value) =>
    (getLocalStorageDbData(localStorageData, option, projectId) ?? initial) as Value;
  const write = (option: string, value: unknown) =>
    setLocalStorageDbData(localStorageData, option, projectId, value, run);

  const displayTaskNumber = read<boolean>(PROJECT_DISPLAY_TASK_NUMBER_KEY, DEFAULT_DISPLAY_TASK_NUMBER);
  const displayCompletedTasksWithinTasks = read<boolean>(
    PROJECT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW,
    DEFAULT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW,
  );
  return {
    displayOptions: {
      displayTaskNumber,
      displayCompletedTasksWithinTasks,
      displayTaskDate: read<DisplayTaskDate>(DISPLAY_FILTER_VALUE_KEY, DEFAULT_DISPLAY_TASK_DATE),
    },
    onDisplayTaskNumberChange: () => write(PROJECT_DISPLAY_TASK_NUMBER_KEY, !displayTaskNumber),
    onDisplayCompletedTasksChange: () =>
      write(PROJECT_DISPLAY_COMPLETED_TASKS_ON_WHAT_VIEW, !displayCompletedTasksWithinTasks),
    onSelectDisplayOption: (value: DisplayTaskDate) => write(DISPLAY_FILTER_VALUE_KEY, value),
  };
};
