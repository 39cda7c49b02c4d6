import { expect, test } from 'vitest';
import { aProject, aTask, aTasklist, world } from '@/testing/signedIn';
import { openTask } from './openTask.fixtures';
import { updateTaskRecurringRule } from './recurring.records';

test('repetitions come and go at the places that the service gives them', async () => {
  const [mow, dropped, dig] = ['mow', 'dropped', 'dig'].map((id) => aTask({ id }));
  const todo = aTasklist({ tasks: [mow!, dropped!, dig!] });
  const garden = aProject({ tasklists: [todo] });
  const { app, collections, ofTask, getTask } = await openTask(world({ projects: [garden] }), garden, mow!);
  const repetition = (id: string, position: number, completion = 0) => ({
    ...{ id, project: garden.id, tasklist: todo.id, completion },
    ...{ ganttPosition: position, tasklistPosition: position },
  });
  app.network.fetch = async () =>
    Response.json({
      result: { id: 'mow', recurringRule: 'FREQ=WEEKLY' },
      impactedItems: [
        repetition('done', 4, 100),
        repetition('june', 3),
        repetition('may', 0),
        repetition('mow', 1),
      ],
      deletedItems: [
        { type: 'task', id: 'dropped' },
        { type: 'link', id: 'dig' },
      ],
    });
  await app.modify(updateTaskRecurringRule, { ...ofTask, recurringRule: 'FREQ=WEEKLY' });
  expect(getTask().recurringRule).toBe('FREQ=WEEKLY');
  expect(collections.get('projects').getEntity(garden.id)?.ganttTasksIds).toEqual([
    'may',
    'mow',
    'dig',
    'june',
    'done',
  ]);
  expect(collections.get('tasklists').getEntity(todo.id)?.tasksIds).toEqual(['may', 'mow', 'dig', 'june']);
});
