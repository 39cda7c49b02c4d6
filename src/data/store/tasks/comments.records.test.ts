import { expect, test } from 'vitest';
import { aProject, aTask, signedIn, world } from '@/testing/signedIn';
import { aFile, checkExchange, type Exchange, modifying, openStandIn } from '../exchanges.fixtures';
import { fetchCurrentProject } from '../projects/currentProject.records';
import {
  createComment,
  createCommentAttachment,
  getTaskCommentAttachment,
  pinComment,
  updateCommentAttachments,
} from './comments.records';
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

test("a comment takes its files from the answer, and the token goes to no other host's file", async () => {
  const { app, collections, getTask, answer } = await openStandIn({ comments: ['White'] });
  const [commentId = ''] = getTask().commentsIds ?? [];
  answer({ id: commentId, attachments: [{ id: 'a' }] });
  await app.modify(updateCommentAttachments, {
    projectId: 'p',
    taskId: 't',
    commentId,
    addAttachments: ['a'],
  });
  expect(collections.get('comments').getEntity(commentId)).toMatchObject({
    text: 'White',
    attachments: [{ id: 'a' }],
  });

  const hasToken: boolean[] = [];
  app.network.fetch = async (_, init) => {
    hasToken.push(new Headers(init?.headers).has('Authorization'));
    return new Response('file');
  };
  for (const host of ['service.example', 'service.example.org']) {
    await app.modify(getTaskCommentAttachment, { url: `http://${host}/a/` });
  }
  expect(hasToken).toEqual([true, false]);
});

// biome-ignore format: a table
test.each<Exchange>([
  ['POST projects/p/tasks/t/comments/attachments/', modifying(createCommentAttachment, { projectId: 'p', taskId: 't', file: aFile })],
])('%s is sent, and its answer taken', checkExchange);
