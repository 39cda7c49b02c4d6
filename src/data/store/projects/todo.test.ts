import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { aProject, aTask, signedIn, world } from '@/testing/signedIn';
import { fetchCurrentProject } from './currentProject.records';
import { getTodo } from './todo.records';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T10:05:00') });
});
afterEach(() => {
  vi.useRealTimers();
});

const openProject = async (tasks: ReturnType<typeof aTask>[]) => {
  const house = aProject({ tasks });
  const { app } = await signedIn(world({ projects: [house] }));
  await app.fetch(fetchCurrentProject({ projectId: house.id }));
  return { app, getAll: () => app.select(getTodo(house.id)) };
};

test('places count through the important, the other and the completed tasks; a change leaves other rows alone', async () => {
  const urgent = aTask({ isImportant: true });
  const paint = aTask();
  const hang = aTask();
  const { app, getAll } = await openProject([urgent, paint, hang]);
  const tasklists = app.store.collections.get('tasklists');
  const [before] = getAll().tasklists;
  expect(before).toMatchObject({
    importantTasks: [{ id: urgent.id, tasklistPosition: 0 }],
    tasks: [
      { id: paint.id, tasklistPosition: 1 },
      { id: hang.id, tasklistPosition: 2 },
    ],
  });
  expect(getAll().tasklists[0]).toBe(before);

  app.store.collections.get('tasks').setEntity({ id: paint.id, name: 'Paint the door' });
  const [after] = getAll().tasklists;
  expect(after!.tasks[0]).not.toBe(before!.tasks[0]);
  expect(after!.tasks[1]).toBe(before!.tasks[1]);
  expect(after!.importantTasks).toEqual(before!.importantTasks);

  tasklists.setEntity({
    id: before!.tasklist.id,
    tasksIds: [urgent.id, paint.id],
    completedTasksIds: [hang.id],
  });
  expect(getAll().tasklists[0]!.completedTasks).toMatchObject([{ tasklistPosition: 2 }]);
});

test('of a recurring task only the next one to come is left, and those that are late', async () => {
  const on = (name: string, day: number, recurringTask: string | null, rest = {}) => {
    const slot = (date: number, offset: number) => ({
      date: `2026-03-${String(date).padStart(2, '0')}`,
      offset,
      unit: 'h' as const,
      lastModified: '',
    });
    const plan = { planningMode: 'sf' as const, unit: 'h' as const, length: 4 };
    return aTask({ id: name, ...plan, start: slot(day, 36), finish: slot(day, 40), recurringTask, ...rest });
  };
  const { getAll } = await openProject([
    on('first', 3, null, { recurringRule: 'FREQ=WEEKLY' }),
    on('next week but one', 24, 'first'),
    on('next week', 17, 'first'),
    on('this morning', 10, 'first'),
    on('other series', 24, 'unknown'),
    on('alone', 24, null),
    on('unplanned', 24, 'first', { planningMode: null, start: null, finish: null }),
  ]);
  expect(getAll().filteredRecurringTaskIds).toEqual(['next week but one']);
});
