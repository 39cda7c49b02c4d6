import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';
import type { App } from '@/testing/signedIn';
import { fetchTask } from '../tasks/tasks.records';
import { getProjects } from './picture.fixtures';
import type { User } from './user.fixtures';

export const getListedTasks = (store: Store) =>
  getProjects(store)
    .flatMap(({ tasklistsIds }) => store.collections.get('tasklists').getEntities(tasklistsIds))
    .flatMap(({ tasksIds = [], completedTasksIds = [] }) =>
      store.collections.get('tasks').getEntities([...tasksIds, ...completedTasksIds]),
    )
    .sort((one, other) => one.id.localeCompare(other.id));

/** Those that have come whole. A list brings only a part of what they have. */
function getWholeTasks(store: Store, known: Store) {
  const whole = getListedTasks(known).filter(({ commentsIds }) => commentsIds);
  return getListedTasks(store).filter((task) => whole.some(({ id }) => id === task.id));
}

export const open = (app: App, tasks: readonly Pick<Task, 'id' | 'project'>[]) =>
  Promise.all(tasks.map(({ id, project }) => app.fetch(fetchTask({ projectId: project, taskId: id }))));

export const openTasks = (app: App, projectId: string, tasks: readonly { id: string }[]) =>
  open(
    app,
    tasks.map(({ id }) => ({ id, project: projectId })),
  );

export const loadOpenedTasks = (app: App, known: Store) => open(app, getWholeTasks(app.store, known));

export const pictureOpenedTasks =
  (show: (task: Task, store: Store) => unknown) => (store: Store, known: Store) =>
    getWholeTasks(store, known).map((task) => ({ id: task.id, shown: show(task, store) }));

/** The detail of a task, in which the user changes it, asks for it by itself. */
export function chooseOpenedTask({ app, store, choose }: User) {
  const placed = getListedTasks(store).map((task) => ({
    task,
    ofTask: { projectId: task.project, taskId: task.id },
  }));
  return choose(
    placed.filter(
      ({ ofTask }) => app.manager.fetching.getLastSuccessTime(fetchTask.requestName, ofTask) >= 0,
    ),
  );
}
