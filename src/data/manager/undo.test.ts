import fc from 'fast-check';
import { expect, test } from 'vitest';
import type { Entities, EntityWrite, TaskGantt } from '@/data/model';
import type { Timeslot } from '@/data/time';
import { areDeeplyEqual } from './areDeeplyEqual';
import { editBetween } from './edits';
import { createManager } from './manager.fixtures';
import { fetcher, modifier } from './records';

type Task = Entities['tasks'];
type Fields = Partial<Task>;

const createWorld = () => {
  const manager = createManager();
  const store = manager.getStore();
  const tasks = store.collections.get('tasks');
  const getTask = () => tasks.getEntity('t')!;
  const load = (fields: Partial<EntityWrite<'tasks'>>) =>
    manager.fetch(
      fetcher({
        requestName: 'fetchTask',
        fetch: async () => fields,
        onSuccess: ({ store, response }) =>
          store.collections.get('tasks').setEntity({ id: 't', ...response }),
      })(),
    );
  /** Changes the task at once and gives what answers the request. */
  const change = (makeFields: (task: Task) => Fields, recompute?: (task: Task) => Fields) => {
    const { promise, resolve, reject } = Promise.withResolvers<void>();
    const write = (fields: Fields) => tasks.setEntity({ ...fields, id: 't' });
    const record = modifier({
      requestName: 'changeTask',
      isOptimistic: true,
      modify: () => promise,
      onSuccess: () => write(makeFields(getTask())),
      onFailure: () => recompute && write(recompute(getTask())),
    });
    const done = manager.modify(record, undefined).catch(() => {});
    return async (isAccepted: boolean) => {
      if (isAccepted) resolve();
      else reject(new Error('Refused'));
      await done;
    };
  };
  return { manager, store, tasks, getTask, load, change };
};

const startAt = (date: string): Timeslot => ({ date, offset: 0, unit: 'd' });
const ganttFrom = (date: string): TaskGantt => ({
  start: startAt(date),
  finish: null,
  predecessors: ['p'],
  successors: [],
  links: { p: 'l' },
});

/** One field as it should be: what the service knows, with the changes on it that are not refused. */
const createField = <Value>(known: Value) => {
  let changes: { by: number; isAnswered: boolean; edit: (value: Value) => Value }[] = [];
  let lastAccepted = -1;
  const see = () => changes.reduce((value, { edit }) => edit(value), known);
  return {
    see,
    getLastAccepted: () => lastAccepted,
    change: (by: number, edit: (value: Value) => Value) => {
      if (edit(see()) !== see()) changes.push({ by, isAnswered: false, edit });
    },
    answer: (by: number, isAccepted: boolean) => {
      const answered = changes.filter((change) => change.by === by);
      for (const change of answered) change.isAnswered = true;
      if (isAccepted && answered.length > 0) lastAccepted = Math.max(lastAccepted, by);
      if (!isAccepted) changes = changes.filter((change) => change.by !== by);
      while (changes[0]?.isAnswered) known = changes.shift()!.edit(known);
    },
    /** The service knows what was sent before a change that it has accepted, and whatever it shows already. */
    load: (value: Value, isSeen = value === see(), last = lastAccepted) => {
      known = value;
      changes = isSeen ? [] : changes.filter(({ by, isAnswered }) => !isAnswered && by > last);
    },
  };
};

const word = fc.constantFrom('a', 'b', 'c');
const step = fc.oneof(
  fc.record({ do: fc.constant('rename' as const), value: word }),
  fc.record({ do: fc.constant('start' as const), value: word }),
  fc.record({ do: fc.constant('comment' as const), value: word }),
  fc.record({ do: fc.constant('toggleLabel' as const), value: word }),
  fc.record({ do: fc.constant('answer' as const), which: fc.nat(), isAccepted: fc.boolean() }),
  fc.record({
    do: fc.constant('load' as const),
    value: fc.record(
      { name: word, start: word, commentCount: fc.nat(9), labels: fc.subarray(['a', 'b', 'c']) },
      { requiredKeys: [] },
    ),
  }),
);

test('views see what the service knows and every change that it has not refused', async () => {
  await fc.assert(
    fc.asyncProperty(fc.array(step, { maxLength: 30 }), async (steps) => {
      const { load, change, getTask } = createWorld();
      await load({ name: 'a', gantt: ganttFrom('a'), commentCount: 3, labelsIds: ['a'] });
      const name = createField('a');
      const start = createField('a');
      const commentCount = createField(3);
      const labels = { a: createField(true), b: createField(false), c: createField(false) };
      const fields = [name, start, commentCount, ...Object.values(labels)];
      const waiting: { by: number; answer: (isAccepted: boolean) => Promise<void> }[] = [];

      for (const [by, step] of steps.entries()) {
        // Records write back whole entities as often as single fields.
        const run = (makeFields: (task: Task) => Fields) =>
          waiting.push({ by, answer: change((task) => ({ ...(by % 2 && task), ...makeFields(task) })) });
        if (step.do === 'rename') {
          run(() => ({ name: step.value }));
          name.change(by, () => step.value);
        } else if (step.do === 'start') {
          run((task) => ({ gantt: { ...task.gantt, start: startAt(step.value) } }));
          start.change(by, () => step.value);
        } else if (step.do === 'comment') {
          run((task) => ({ commentCount: task.commentCount + 1 }));
          commentCount.change(by, (count) => count + 1);
        } else if (step.do === 'toggleLabel') {
          const has = labels[step.value].see();
          run(({ labelsIds }) => ({
            labelsIds: has ? labelsIds.filter((id) => id !== step.value) : [step.value, ...labelsIds],
          }));
          labels[step.value].change(by, () => !has);
        } else if (step.do === 'answer') {
          const [answered] = waiting.splice(step.which % Math.max(waiting.length, 1), 1);
          await answered?.answer(step.isAccepted);
          if (answered) for (const field of fields) field.answer(answered.by, step.isAccepted);
        } else {
          const { value } = step;
          const isSeen = areDeeplyEqual(value.labels, getTask().labelsIds);
          await load({
            ...(value.name && { name: value.name }),
            gantt: { ...getTask().gantt, ...(value.start && { start: startAt(value.start) }) },
            ...(value.commentCount !== undefined && { commentCount: value.commentCount }),
            ...(value.labels && { labelsIds: value.labels }),
          });
          if (value.name) name.load(value.name);
          if (value.start) start.load(value.start);
          if (value.commentCount !== undefined) commentCount.load(value.commentCount);
          if (value.labels) {
            const last = Math.max(...Object.values(labels).map((label) => label.getLastAccepted()));
            for (const id of ['a', 'b', 'c'] as const)
              labels[id].load(value.labels.includes(id), isSeen, last);
          }
        }
        const task = getTask();
        expect({ ...task, labelsIds: [...task.labelsIds].sort() }).toEqual({
          id: 't',
          name: name.see(),
          gantt: ganttFrom(start.see()),
          commentCount: commentCount.see(),
          labelsIds: (['a', 'b', 'c'] as const).filter((id) => labels[id].see()),
        });
      }
    }),
    { numRuns: 300 },
  );
});

test('ids of a list come to stand exactly as the change put them', () => {
  const ids = fc.uniqueArray(fc.nat(12), { maxLength: 8 });
  const putsInPlace = (old: number[], next: number[]) => {
    expect(editBetween('ids', old, next)(old)).toEqual(next);
  };
  fc.assert(fc.property(ids, ids, putsInPlace));
  const moveToFront = editBetween('ids', ['a', 'b', 'c'], ['c', 'a', 'b']);
  expect(moveToFront(['a', 'new', 'b', 'c'])).toEqual(['c', 'a', 'new', 'b']);
});

test('a refusal gives back the very record that was there before', async () => {
  const { load, change, getTask } = createWorld();
  await load({ name: 'a', labelsIds: ['l1', 'l2'] });
  const before = getTask();
  const answer = change(() => ({ name: 'b', labelsIds: [] }));
  expect(getTask()).toMatchObject({ name: 'b', labelsIds: [] });
  await answer(false);
  expect(getTask()).toBe(before);
});

test('what only a refused change had made is gone, with all that was done to it', async () => {
  const { tasks, change } = createWorld();
  const answerCreation = change(() => ({ name: 'New' }));
  const answerRenaming = change(() => ({ name: 'Newer' }));
  await answerCreation(false);
  expect(tasks.includes('t')).toBe(false);
  await answerRenaming(true);
  expect(tasks.getAllEntities()).toEqual([]);
});

test('what is worked out anew after a refusal shows above the changes that still wait', async () => {
  const { load, change, getTask } = createWorld();
  const recompute = ({ estimated, remaining }: Task) => ({ achieved: estimated! + remaining! });
  await load({ estimated: 1, remaining: 1, achieved: 2 });
  const answerFirst = change(() => ({ estimated: 5, achieved: 6 }), recompute);
  const answerSecond = change(() => ({ remaining: 3, achieved: 8 }), recompute);
  await answerFirst(false);
  expect(getTask()).toMatchObject({ estimated: 1, remaining: 3, achieved: 4 });
  await answerSecond(false);
  expect(getTask()).toMatchObject({ estimated: 1, remaining: 1, achieved: 2 });
});

test('an answer that writes a record back whole does not confirm the changes that still wait', async () => {
  const { manager, load, change, getTask, tasks } = createWorld();
  await load({ name: 'a', labelsIds: ['l1'], commentCount: 1 });
  const answer = change((task) => ({ name: 'b', labelsIds: [...task.labelsIds, 'l2'], commentCount: 2 }));
  const comment = modifier({
    requestName: 'comment',
    modify: async () => {},
    onSuccess: () => tasks.setEntity({ ...getTask(), commentCount: getTask().commentCount + 1 }),
  });
  await manager.modify(comment, undefined);
  expect(getTask()).toMatchObject({ name: 'b', commentCount: 3 });
  await answer(false);
  expect(getTask()).toMatchObject({ name: 'a', labelsIds: ['l1'], commentCount: 2 });
});

test('a list takes the id of the service in place of a temporary one, whatever else still waits', async () => {
  const { manager, load, change, getTask, tasks } = createWorld();
  await load({ labelsIds: ['l1', 'l2'] });
  const answerRemoval = change(() => ({ labelsIds: ['l2'] }));
  const create = modifier({
    requestName: 'create',
    isOptimistic: true,
    modify: async () => {},
    onSuccess: () => tasks.updateEntityArray('t', 'labelsIds', ['temp']),
    onOptimisticSuccess: () => {
      tasks.removeEntityArray('t', 'labelsIds', ['temp']);
      tasks.updateEntityArray('t', 'labelsIds', ['l3']);
    },
  });
  await manager.modify(create, undefined);
  expect(getTask().labelsIds).toEqual(['l2', 'l3']);
  await answerRemoval(false);
  expect(getTask().labelsIds).toEqual(['l1', 'l2', 'l3']);
});

test('an answer tells nothing about what was done after its request', async () => {
  const { manager, tasks, getTask, load, change } = createWorld();
  const start = (isLoad: boolean, fields: Fields) => {
    const { promise, resolve } = Promise.withResolvers<void>();
    const onSuccess = () => tasks.setEntity({ id: 't', ...fields });
    const record = { requestName: 'request', onSuccess };
    const done = isLoad
      ? manager.fetch({ ...record, param: undefined, fetch: () => promise })
      : manager.modify({ ...record, modify: () => promise }, undefined);
    return async () => {
      resolve();
      await done;
    };
  };
  await load({ name: 'a', completion: 0, labelsIds: ['l1'] });

  const endLoad = start(true, { name: 'a', completion: 0, labelsIds: ['l1', 'new'] });
  const endFirst = start(false, { name: 'a', completion: 40 });
  const endSecond = start(false, { name: 'a', completion: 60 });
  await change(() => ({ name: 'b', labelsIds: ['l2', 'l1'] }))(true);
  await endSecond();
  await endFirst();
  expect(getTask()).toMatchObject({ name: 'b', completion: 60 });
  await endLoad();
  expect(getTask()).toMatchObject({ name: 'b', completion: 60, labelsIds: ['l2', 'l1', 'new'] });
  await load({ name: 'c', completion: 80 });
  expect(getTask()).toMatchObject({ name: 'c', completion: 80 });
});
