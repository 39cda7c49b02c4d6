import type { Clients } from '../src/data/manager/clients';
import { DataManager } from '../src/data/manager/DataManager';
import { fetcher, type ModifierRecord, selector } from '../src/data/manager/records';
import { Selection } from '../src/data/manager/Selection';
import { collectionsDefs, rootDef } from '../src/data/model';
import type { Tasklist, TaskRow } from '../src/data/model/server';
import { setProject, storeProject } from '../src/data/store/projects/projects';
import { updateTaskCompletion } from '../src/data/store/tasks/completion.records';
import { renameTask } from '../src/data/store/tasks/fields.records';
import { quickest, type Row } from './compare';
import { createTaskAnswer } from './taskAnswer';

const CHANGES = 200;
/** In milliseconds. */
const FRAME = 16;

const projectOf = (tasks: TaskRow[]) => ({
  id: tasks[0]!.project,
  tasklists: [{ id: tasks[0]!.tasklist } as Tasklist],
  tasks,
});

const openProject = (tasks: TaskRow[]) => {
  const manager = new DataManager({
    rootDef,
    collectionsDefs,
    clients: {} as Clients,
    logError: console.error,
  });
  setProject(manager.getStore(), projectOf(tasks));
  return manager;
};

const answeredBy = (answer: () => Promise<unknown>, record: ModifierRecord) => ({
  ...record,
  modify: answer,
});
const accept = async () => ({ result: {} });
const refuse = () => Promise.reject('No');

const timeUntil = async (run: () => Promise<unknown>) => {
  const begin = performance.now();
  await run();
  return performance.now() - begin;
};

/** Every view is the row of one task. */
const renaming = (tasks: TaskRow[], views: number, answer: () => Promise<unknown>) => {
  const manager = openProject(tasks);
  const getRow = selector<object, string>(({ store, param }) => ({
    task: store.collections.get('tasks').getEntity(param),
    userId: store.root.getEntity().id,
  }));
  for (const { id } of tasks.slice(0, views)) {
    const selection = new Selection(manager);
    selection.select([getRow(id)]);
    selection.listen(() => {});
  }
  const rename = answeredBy(answer, renameTask);
  let count = 0;
  const renameAll = async () => {
    for (let change = 0; change < CHANGES; change++) {
      const { id: taskId, project: projectId } = tasks[change % 20]!;
      await manager.modify(rename, { projectId, taskId, newTaskName: `Name ${count++}` }).catch(() => {});
    }
  };
  return quickest(() => timeUntil(renameAll));
};

const tickBehindLoad = async (tasks: TaskRow[], answer: () => Promise<unknown>) => {
  const manager = openProject(tasks.slice(0, 1));
  const arrival = Promise.withResolvers<void>();
  const tick = answeredBy(() => arrival.promise.then(answer), updateTaskCompletion);
  const { id: taskId, project: projectId } = tasks[0]!;
  const ticking = manager.modify(tick, { projectId, taskId, completionRate: 100 }).catch(() => {});
  const answers = [Promise.resolve(projectOf(tasks))];
  const fetchProject = fetcher({
    requestName: 'fetchProject',
    // The store asks again afterwards, which is a load like any other.
    fetch: () => answers.pop() ?? new Promise<never>(() => {}),
    onSuccess: ({ store, response }) => storeProject(store, response),
  });
  await manager.fetch(fetchProject());
  arrival.resolve();
  return timeUntil(() => ticking);
};

/** What changes cost on their way through the journal to the views. */
export const changesBench = async (): Promise<Row[]> => {
  const tasks: TaskRow[] = JSON.parse(await createTaskAnswer(5000));
  const yardstick = Math.min(await renaming(tasks, 20, accept), await renaming(tasks, 20, accept));
  const unit = 'ms';
  return [
    {
      name: `${CHANGES} renames with 2000 views, beside 20`,
      unit,
      value: await renaming(tasks, 2000, accept),
      yardstick,
      limit: 1.5,
    },
    {
      name: `${CHANGES} refused renames, beside accepted ones`,
      unit,
      value: await renaming(tasks, 20, refuse),
      yardstick,
      limit: 1.5,
    },
    {
      name: 'accept a tick behind 5000 loaded tasks',
      unit,
      value: await quickest(() => tickBehindLoad(tasks, accept)),
      limit: FRAME,
    },
    {
      name: 'refuse a tick behind 5000 loaded tasks',
      unit,
      value: await quickest(() => tickBehindLoad(tasks, refuse)),
      limit: FRAME,
    },
  ];
};
