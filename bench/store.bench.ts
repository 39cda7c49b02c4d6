import { modifier, type RequestContext, selector } from '../src/data/manager/records';
import { Selection } from '../src/data/manager/Selection';
import type { EntityWrite } from '../src/data/model';
import { compare, inTurn, type Row, time } from './compare';
import { createManager, createTaskAnswer, type Recording } from './recording';

type Task = EntityWrite<'tasks'>;

const createTasks = () => createManager().getStore().collections.get('tasks');

const replacing = (answer: string) => {
  const tasks = createTasks();
  const rows: Task[] = JSON.parse(answer);
  tasks.setEntities(rows);
  const plain = new Map(tasks.getAllEntities().map((task) => [task.id, task]));
  let round = 0;
  const times = compare(
    `replace one of ${rows.length} stored tasks`,
    5,
    () => {
      round++;
      for (const { id } of rows) tasks.setEntity({ id, name: `${id} ${round}` });
    },
    () => {
      round++;
      for (const { id } of rows) plain.set(id, { ...plain.get(id)!, name: `${id} ${round}` });
    },
  );
  return { ...times, because: 'the store also compares the record, and gives it its final shape' };
};

const storing = (answer: string) => {
  let rows: Task[] = [];
  const parse = () => {
    rows = JSON.parse(answer);
  };
  parse();
  const times = compare(
    `store the ${rows.length} tasks of an answer`,
    1,
    () => createTasks().setEntities(rows),
    parse,
  );
  return { ...times, because: 'this engine interprets the store, but not its reading of JSON' };
};

const VIEWS = 200;
const TASKS_OF_VIEW = 50;
const WRITES = 100;

const selecting = async (answer: string): Promise<Row> => {
  const manager = createManager();
  const store = manager.getStore();
  const rows: Task[] = JSON.parse(answer);
  const tasks = store.collections.get('tasks');
  tasks.setEntities(rows);
  const getTasks = selector(({ param }: { param: string[] }) => ({ tasks: tasks.getEntities(param) }));
  const views = Array.from({ length: VIEWS }, (_, view) => {
    const first = (view * rows.length) / VIEWS;
    const ids = Array.from({ length: TASKS_OF_VIEW }, (_, index) => rows[(first + index) % rows.length]!.id);
    const selection = new Selection(manager);
    selection.select([getTasks(ids)]);
    selection.listen(() => {});
    return { ids, held: tasks.getEntities(ids) };
  });

  let writes = 0;
  const rename = modifier({
    requestName: 'rename',
    isOptimistic: true,
    modify: async (_: RequestContext<{ id: string; name: string }>) => {},
    onSuccess: ({ param }) => tasks.setEntity(param),
  });
  const write = () => {
    for (let count = 0; count < WRITES; count++) {
      manager.modify(rename, { id: rows[++writes % rows.length]!.id, name: `Name ${writes}` });
    }
  };
  const selectAll = () => {
    for (let count = 0; count < WRITES; count++) {
      for (const view of views) {
        const selected = getTasks.select({ store, param: view.ids }).tasks;
        if (selected.some((task, index) => task !== view.held[index])) view.held = selected;
      }
    }
  };
  return {
    name: `write ${WRITES} tasks while ${VIEWS} views select ${TASKS_OF_VIEW} each`,
    unit: 'ms',
    ...(await inTurn(
      () => time(write),
      () => time(selectAll),
    )),
    limit: 0.2,
  };
};

/** What the store costs beside the least that any client has to do with the same tasks. */
export const storeBench = async (recording: Recording): Promise<Row[]> => {
  const answer = createTaskAnswer(recording, 10_000);
  return [replacing(answer), storing(answer), await selecting(createTaskAnswer(recording, 5000))];
};
