import { useEffect, useRef, useState } from 'react';
import { fetchTasksOnDemand } from '@/data/store/projects/currentProject.records';
import { useApiData } from '@/shell/requests';
import { useComeback } from '@/shell/useComeback';
import type { ShownTasks } from './shownTasks';
import type { TasklistProps } from './tasklistProps';

type Page = Pick<TasklistProps, 'projectId' | 'tasklistId' | 'isShown' | 'displayCompletedTasksWithinTasks'>;

/** A project brings only some of its completed tasks. The others are loaded when the user wants to see them. */
export const useCompletedTasks = (page: Page, { tasklist }: ShownTasks) => {
  const { projectId, tasklistId, isShown, displayCompletedTasksWithinTasks } = page;
  // The list tells of a failure, in the place of the tasks.
  const { run, modifying, isConnected } = useApiData({
    modifiers: [fetchTasksOnDemand],
    isInBackground: true,
  });
  const isFetching = modifying.fetchTasksOnDemand;
  const [isSectionOpen, setIsSectionOpen] = useState(false);
  const hasLoaded = useRef(false);
  const [hasFailed, setHasFailed] = useState(false);

  const load = async () =>
    setHasFailed(!(await run('fetchTasksOnDemand', { projectId, completed: true, tasklist: tasklistId })));
  useComeback(hasFailed ? load : undefined);
  const toggleSection = () => {
    if (!isSectionOpen) load();
    setIsSectionOpen(!isSectionOpen);
  };

  const isIncomplete = (tasklist?.completedCount ?? 0) > (tasklist?.completedTasksIds?.length ?? 0);
  const isMissing = isShown && isConnected && displayCompletedTasksWithinTasks && isIncomplete;
  useEffect(() => {
    if (!isMissing || hasLoaded.current) return;
    hasLoaded.current = true;
    load();
  });

  const isWanted = isSectionOpen || displayCompletedTasksWithinTasks;
  const retry = hasFailed && isWanted && !isFetching ? load : undefined;
  return { isSectionOpen, toggleSection, isFetching, retry };
};
