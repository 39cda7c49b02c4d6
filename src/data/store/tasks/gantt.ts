import type { Store } from '@/data/manager/storeTypes';
import type { Link, Task, TaskPayload } from '@/data/model';
import type { WorkHours } from '@/data/time';

type Id = Task['id'];

const notBuilt = (): never => {
  throw new Error('Not built yet');
};

/** Missing while the project or its calendar is not loaded. */
export const getProjectWorkHours = (store: Store, projectId: Id): WorkHours | undefined =>
  store.collections.get('projects').getEntity(projectId)?.calendar?.workHours;

/** Stores tasks as they come from the service, with a fresh Gantt record; `initAnchors` gives them their bounds. */
export const initSingleGanttTasks = (_store: Store, _tasks: readonly (TaskPayload & Partial<Task>)[]): void =>
  notBuilt();

/** Takes the tasks out of all links and derives their schedule again. */
export const setSingleGanttTasks = (_store: Store, _projectId: Id, _tasks: readonly Task[]): void =>
  notBuilt();

export const initGanttLinks = (_store: Store, _links: readonly Link[]): void => notBuilt();

/** Enters the link and pushes the successors that now start too early. */
export const addLinkToGantt = (_store: Store, _projectId: Id, _link: Link): void => notBuilt();

export const removeLinkFromGantt = (_store: Store, _projectId: Id, _link: Link): void => notBuilt();

/** The ids of all tasks that links connect to the task, itself first. */
export const getTreeNodesFromTask = (_store: Store, _task: Pick<Task, 'id'>): Id[] => notBuilt();

/** Works out again what anchored tasks leave to the listed ones. */
export const initAnchors = (_store: Store, _projectId: Id, _tasksIds: readonly Id[]): void => notBuilt();
