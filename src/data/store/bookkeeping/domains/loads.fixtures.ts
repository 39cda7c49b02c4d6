import { fetchWorkspace } from '../../accounts/workspace.records';
import { fetchCurrentProject, fetchTasksOnDemand } from '../../projects/currentProject.records';
import { fetchTask } from '../../tasks/tasks.records';
import type { Domain } from '../histories.fixtures';

export const loads: Domain = {
  changes: {
    loadProject: ({ app, ofProject }) => app.fetch(fetchCurrentProject({ projectId: ofProject().projectId })),
    loadTask: ({ app, chooseTask }) => app.fetch(fetchTask(chooseTask().ofTask)),
    loadCompleted: ({ modify, chooseList }) => {
      const { projectId, tasklistId } = chooseList();
      return modify(fetchTasksOnDemand, { projectId, completed: true, tasklist: tasklistId });
    },
    loadWorkspace: ({ app }) => app.fetch(fetchWorkspace()),
  },
};
