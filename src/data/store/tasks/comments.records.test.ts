import { expect, test } from 'vitest';
import { aProject, aTask, signedIn, world } from '@/testing/signedIn';
import { fetchCurrentProject } from '../projects/currentProject.records';
import { createComment, pinComment } from './comments.records';
import { openTask } from './openTask.fixtures';

const paint = aTask({ comments: ['White', 'Two coats'] });
const house = aProject({ tasks: [paint] });

const open = async () => {
  const opened = await openTask(world({ projects: [house] }), house, paint);
  const { collections, getTask, ofTask } = opened;
  const getComments = () => collections.get('comments').getEntities(getTask().commentsIds);
  const [white, coats] = getComments().map(({ id }) => ({ ...ofTask, commentId: id }));
  return { ...opened, getComments, white: white!, coats: coats! };
};

test('a new comment counts on top of those that were never loaded', async () => {
  const { app } = await signedIn(world({ projects: [house] }));
  await app.fetch(fetchCurrentProject({ projectId: house.id }));
  const ofTask = { projectId: house.id, taskId: paint.id };
  const first = await app.modify(createComment, { ...ofTask, comment: 'Matt' });
  const second = await app.modify(createComment, { ...ofTask, comment: 'Or satin' });
  expect(app.store.collections.get('tasks').getEntity(paint.id)).toMatchObject({
    commentsIds: [second.result.id, first.result.id],
    commentCount: 4,
  });
});

test('a pin takes the place of the last one, which is back when it is refused', async () => {
  const { app, getComments, white, coats } = await open();
  const pins = () => getComments().map(({ isPinned }) => isPinned);
  await app.modify(pinComment, { ...white, isPinned: true });
  app.answer(`${coats.commentId}/`, null, 403);
  const refused = app.modify(pinComment, { ...coats, isPinned: true });
  expect(pins()).toEqual([false, true]);
  const unpinned = app.modify(pinComment, { ...coats, isPinned: false });
  await expect(refused).rejects.toThrow();
  await unpinned;
  expect(pins()).toEqual([true, false]);
});
