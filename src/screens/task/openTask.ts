import type { OfTask } from '@/data/api/sharedPaths';
import { provided } from '@/data/manager/provided';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { permissionLevel, permissionsEdit } from '@/data/model/permissions';
import { getProject } from '@/data/store/projects/projects.records';
import { type Load, useSelectors } from '@/shell/requests';

export const getOpenTask = selector(({ store, param }: { store: Store; param: OfTask }) => {
  const { project } = getProject.select({ store, param: param.projectId });
  return {
    task: store.collections.get('tasks').getEntity(param.taskId),
    project,
    editable: permissionsEdit.includes(project?.profileType ?? permissionLevel.disabled),
  };
});

/** What the screen offers to its header, tabs and windows. */
export interface TaskFrame {
  /** What every request about the task names. It keeps its identity. */
  ofTask: OfTask;
  /** Of what the row of a list doesn't bring: comments, actions, files, timelogs, the people of the project. */
  load: Load;
  /** Leads back. After `isGone` no step in the history returns to the task. */
  leave: (options?: { isGone?: boolean }) => void;
  openActions: () => void;
  openBuzz: () => void;
}

export const [TaskFrameContext, useTaskFrame] = provided<TaskFrame>('TaskFrameContext');

/** The task on the screen, for all that is drawn in it. A view is drawn again only for the fields that it reads. */
export const useOpenTask = () => {
  const frame = useTaskFrame();
  const data = useSelectors([getOpenTask(frame.ofTask)]);
  // The screen draws nothing without the two. Taken and then not looked into, each would count as read in full.
  return {
    ...frame,
    editable: data.editable,
    get task() {
      return data.task!;
    },
    get project() {
      return data.project!;
    },
  };
};
