import { afterEach, expect, it, test, vi } from 'vitest';
import { aProject, aTask, world } from '@/testing/signedIn';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import {
  createAttachment,
  deleteAttachment,
  getAttachment,
  getAttachmentContent,
  setDefaultAttachment,
} from './attachments.records';
import { getSafeFileName } from './fileNames';
import { createMeeting, deleteMeeting, updateMeeting } from './meetings.records';
import { openTask } from './openTask.fixtures';

const paint = aTask();
const house = aProject({ tasks: [paint] });
const open = () => openTask(world({ projects: [house] }), house, paint);

const aFile = (name: string) => ({ uri: '', name, type: 'text/plain', file: new File([name], name) });

afterEach(() => vi.unstubAllGlobals());

test('uploads join task and project; one of them is the default', async () => {
  const { app, collections, ofTask, getTask, getEvents } = await open();
  await app.modify(createAttachment, { ...ofTask, files: [aFile('a.txt'), aFile('b.txt')] });
  await app.modify(createAttachment, { ...ofTask, file: aFile('c.txt') });
  const getFiles = () => collections.get('taskAttachments').getEntities(getTask().attachmentsIds);
  const [a, b, c] = getFiles();
  expect(getEvents().map(({ params }) => params?.fileName)).toEqual(['c.txt', 'b.txt', 'a.txt']);
  expect(collections.get('projectAttachments').getEntity(b!.id)).toMatchObject({
    origin: 'task',
    task: paint.id,
  });

  for (const attachment of [a!, c!]) {
    app.answer('set-default/', { ...attachment, isDefault: true });
    await app.modify(setDefaultAttachment, { ...ofTask, attachmentId: attachment.id });
  }
  await app.modify(deleteAttachment, { ...ofTask, attachmentId: b!.id });
  expect(getFiles().map(({ isDefault }) => isDefault)).toEqual([false, true]);
  expect(getTask().attachmentCount).toBe(2);
  expect(app.store.root.getEntity().taskAttachmentsIds).toEqual([a!.id, c!.id]);
});

test('a download saves the file under a harmless name, and nothing of a refusal', async () => {
  const { app, ofTask, getTask } = await open();
  await app.modify(createAttachment, { ...ofTask, file: aFile('plan.txt') });
  const [attachmentId = ''] = getTask().attachmentsIds ?? [];
  const saved: string[] = [];
  const link = { download: '', click: () => saved.push(link.download) };
  vi.stubGlobal('document', { createElement: () => link });

  const { data } = await app.modify(getAttachment, { ...ofTask, attachmentId, fileName: '../plan.txt' });
  expect(await (await fetch(data)).text()).toBe('plan.txt');
  await app.modify(getAttachment, { ...ofTask, attachmentId, fileName: '..' });
  const missing = app.modify(getAttachment, { ...ofTask, attachmentId: 'gone', fileName: 'gone.txt' });
  await expect(missing).rejects.toMatchObject({ data: { status: 404 } });
  expect(saved).toEqual(['plan.txt', attachmentId]);
});

it.each([
  ['Devis été 2024.pdf', 'Devis été 2024.pdf'],
  ['../../Library/x.plist', 'x.plist'],
  ['..\\..\\x.txt', 'x.txt'],
  ['a\u0000b\n.txt', 'ab.txt'],
  ['.\u0007.', undefined],
  ['folder/', undefined],
  ['.', undefined],
])('the file %j is saved as %j', (given, expected) => expect(getSafeFileName(given)).toBe(expected));

test('a task has one meeting', async () => {
  const { app, collections, ofTask, getTask } = await open();
  const getMeeting = () => collections.get('taskMeetings').getEntity(getTask().meetingId);
  app.answer('meetings/', { id: 'call', location: 'Hall' });
  await app.modify(createMeeting, { ...ofTask, location: 'Hall' });
  app.answer('meetings/call/', { id: 'call', location: 'Garden' });
  await app.modify(updateMeeting, { ...ofTask, meetingId: 'call', location: 'Garden' });
  expect(getMeeting()?.location).toBe('Garden');
  app.answer('meetings/call/', null);
  await app.modify(deleteMeeting, { ...ofTask, meetingId: 'call' });
  expect(getMeeting()).toBeUndefined();
});

// biome-ignore format: a table
test.each<Exchange>([
  ['GET projects/p/tasks/t/attachments/a/', modifying(getAttachmentContent, { projectId: 'p', taskId: 't', attachmentId: 'a' })],
])('%s is sent, and its answer taken', checkExchange);
