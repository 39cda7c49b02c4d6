import { fetcher, type ModifierRecord, selector } from '../src/data/manager/records';
import { Selection } from '../src/data/manager/Selection';
import type { Tasklist, TaskRow } from '../src/data/model/server';
import { setProject, storeProject } from '../src/data/store/projects/projects';
import { updateTaskCompletion } from '../src/data/store/tasks/completion.records';
import { renameTask } from '../src/data/store/tasks/fields.records';
import { FRAME, inTurn, type Row } from './compare';
import { createManager, createTaskAnswer, type Recording } from './recording';

const CHANGES = 200;
/** One tick is over too soon to be timed. Each may take a frame. */
const TICKS = 10;

const projectOf = (tasks: TaskRow[]) => ({
  id: tasks[0]!.project,
  tasklists: [{ id: tasks[0]!.tasklist } as Tasklist],
  tasks,
});

const openProject = (tasks: TaskRow[]) => {
  const manager = createManager();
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
  return () => timeUntil(renameAll);
};

/** Each round ticks other tasks of the one list. */
const ticking = (tasks: TaskRow[]) => {
  const manager = openProject(tasks);
  const tick = answeredBy(accept, updateTaskCompletion);
  const open = [...tasks];
  return () =>
    timeUntil(async () => {
      for (const { id: taskId, project: projectId } of open.splice(0, CHANGES)) {
        await manager.modify(tick, { projectId, taskId, completionRate: 100 });
      }
    });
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

/** The mean of so many runs. Each tick needs a load of its own, so only those behind a small one can have many. */
const ticksBehindLoads = async (tasks: TaskRow[], answer: () => Promise<unknown>, runs = 1) => {
  let sum = 0;
  for (let tick = 0; tick < runs * TICKS; tick++) sum += await tickBehindLoad(tasks, answer);
  return sum / runs;
};

/** What changes cost on their way through the journal to the views. */
export const changesBench = async (recording: Recording): Promise<Row[]> => {
  const tasks: TaskRow[] = JSON.parse(createTaskAnswer(recording, 5000));
  const renames = renaming(tasks, 20, accept);
  const unit = 'ms';
  const behindLoad = (answer: () => Promise<unknown>) =>
    inTurn(
      () => ticksBehindLoads(tasks, answer),
      () => ticksBehindLoads(tasks.slice(0, 1), answer, 20),
      3,
    );
  return [
    {
      name: `${CHANGES} renames with 2000 views, beside 20`,
      unit,
      ...(await inTurn(renaming(tasks, 2000, accept), renames)),
      limit: 1.5,
    },
    {
      name: `${CHANGES} refused renames, beside accepted ones`,
      unit,
      ...(await inTurn(renaming(tasks, 20, refuse), renames)),
      limit: 1.5,
    },
    {
      name: `${CHANGES} ticks among 5000 tasks, beside renames`,
      unit,
      ...(await inTurn(ticking(tasks), renames)),
      limit: 5,
    },
    {
      name: `accept ${TICKS} ticks, each behind 5000 loaded tasks, beside one`,
      unit,
      ...(await behindLoad(accept)),
      limit: TICKS * FRAME,
      isAbsolute: true,
    },
    {
      name: `refuse ${TICKS} ticks, each behind 5000 loaded tasks, beside one`,
      unit,
      ...(await behindLoad(refuse)),
      limit: TICKS * FRAME,
      isAbsolute: true,
    },
  ];
};
