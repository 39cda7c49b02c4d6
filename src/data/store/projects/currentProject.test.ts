import { expect, test } from 'vitest';
import { aProject, aTask, aTasklist, signedIn, world } from '@/testing/signedIn';
import { fetchCurrentProject, fetchTasksOnDemand } from '.';

const done = aTask({ name: 'Buy paint', completion: 100 });
const paint = aTask({ name: 'Paint' });
const hang = aTask({ name: 'Hang pictures' });
const todo = aTasklist({ tasks: [paint, done, hang] });
const house = aProject({ tasklists: [todo, aTasklist({ name: 'Later' })] });

test('a project comes with all its open tasks; completed ones follow when they are asked for', async () => {
  const { app } = await signedIn(world({ projects: [house] }));
  const { collections } = app.store;
  await app.fetch(fetchCurrentProject({ projectId: house.id }));
  expect(collections.get('projects').getEntity(house.id)).toMatchObject({
    profileType: 4,
    ganttTasksIds: [paint.id, hang.id],
  });
  expect(collections.get('tasklists').getEntity(todo.id)).toMatchObject({
    tasksIds: [paint.id, hang.id],
    completedTasksIds: [],
    completedCount: 1,
  });

  await app.modify(fetchTasksOnDemand, { projectId: house.id, completed: true, tasklist: todo.id });
  expect(collections.get('tasklists').getEntity(todo.id)).toMatchObject({
    tasksIds: [paint.id, hang.id],
    completedTasksIds: [done.id],
  });
});
