import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { fetchCurrentProject } from '../src/data/store/projects/currentProject.records';
import type { Row } from './compare';
import { createManager, type Recording } from './recording';

/** So many times the recorded project make 50,000 tasks. */
const COPIES = 12;

setFlagsFromString('--expose-gc');
const collectGarbage: () => void = runInNewContext('gc');

/** In megabytes: what stays of the making of a value while it is held. */
const sizeOf = async (make: () => unknown) => {
  collectGarbage();
  const before = process.memoryUsage().heapUsed;
  const held = [await make()];
  collectGarbage();
  const size = process.memoryUsage().heapUsed - before;
  held.pop();
  return size / 1e6;
};

/** The same project under other ids. */
const copyOf = ({ projectId, answers }: Recording, copy: number) => {
  const rename = (text: string) => text.replace(/\b(project|tasklist|task|timelog|link)-\d+/g, `$&-${copy}`);
  return {
    projectId: rename(projectId),
    answers: Object.entries(answers).map(([key, text]) => [
      rename(key),
      Buffer.from(rename(text)).toString(),
    ]),
  };
};

/** Large projects as the app loads them, with links, timelogs and totals, beside their answers as they come. */
export const memoryBench = async (recording: Recording): Promise<Row[]> => {
  const copies = Array.from({ length: COPIES }, (_, copy) => copyOf(recording, copy));
  const answers: Recording['answers'] = Object.fromEntries(copies.flatMap(({ answers }) => answers));
  let name = '';
  const value = await sizeOf(async () => {
    const manager = createManager(answers);
    for (const { projectId } of copies) await manager.fetch(fetchCurrentProject({ projectId }));
    const count = (key: 'tasks' | 'taskTimelogs') =>
      manager.getStore().collections.get(key).getAllEntities().length;
    name = `keep ${count('tasks')} tasks with ${count('taskTimelogs')} timelogs`;
    return manager;
  });
  const yardstick = await sizeOf(() => Object.values(answers).map((text) => JSON.parse(text)));
  return [{ name, unit: 'MB', value, yardstick, limit: 78, isAbsolute: true }];
};
