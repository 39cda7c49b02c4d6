import { useMemo, useRef, useState } from 'react';
import type { OfTask } from '@/data/api/sharedPaths';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import {
  fetchCurrentProject,
  fetchCurrentProjectMembers,
} from '@/data/store/projects/currentProject.records';
import { findTasklist } from '@/data/store/tasks/findTasklist';
import { fetchTask } from '@/data/store/tasks/tasks.records';
import { useNavigate } from '@/shell/navigation';
import { type Load, useApiData, useSelectors } from '@/shell/requests';
import { findOwnEntry } from './taskHistory';

const getStored = selector(({ store: { collections }, param }: { store: Store; param: OfTask }) => {
  const task = collections.get('tasks').getEntity(param.taskId);
  return {
    // The workspace brings projects without their tasks.
    hasProject: collections.get('projects').getEntity(param.projectId)?.ganttTasksIds !== undefined,
    hasDetails: !!(task?.hasAccess && task.commentsIds && task.actionsIds && task.attachmentsIds),
    isListed: !!task?.hasAccess && !!findTasklist(collections, param.projectId, param.taskId),
  };
});

/** Loads a task, and its project unless the user has just seen it. */
export const useTaskLoad = (ofTask: OfTask, isFromProject: boolean): Load => {
  const { projectId, taskId } = ofTask;
  const navigate = useNavigate();
  const { hasProject, hasDetails, isListed } = useSelectors([getStored(ofTask)]);
  const [needsProject] = useState(!isFromProject || !hasProject);

  const ofProject = useApiData({
    fetchers: [
      needsProject ? fetchCurrentProject({ projectId, task: taskId }) : fetchCurrentProjectMembers(projectId),
    ],
  }).load;
  // A project says nothing of a task that it has lost or hides. Asked for by itself, that one is not found.
  const isMissing = ofProject.status === 'there' && !isListed;
  // Whoever has deleted it has left.
  const needsTask = !needsProject || (isMissing && !!findOwnEntry(navigate, taskId));
  const ofItself = useApiData({ fetchers: needsTask ? [fetchTask(ofTask)] : [] }).load;

  const latest = useRef([ofProject, ofItself]);
  latest.current = [ofProject, ofItself];
  const missing = latest.current.map(({ status }) => status).filter((status) => status !== 'there');
  const isThere = missing.length === 0 || (hasProject && hasDetails);
  const pending = missing.includes('failed') ? 'failed' : 'loading';
  const status = isThere ? 'there' : pending;
  return useMemo(
    () => ({
      status,
      retry: () => {
        for (const { retry } of latest.current) retry();
      },
    }),
    [status],
  );
};
