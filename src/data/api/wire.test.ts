import { expect, it } from 'vitest';
import type { RestClient } from '@/data/manager/RestClient';
import { aProject, aTask, aTasklist, signedIn, world } from '@/testing/signedIn';
import * as api from '.';

const task = aTask();
const project = aProject({ tasklists: [aTasklist({ tasks: [task] })] });
const file = new File(['walls: white'], 'Café.txt', { type: 'text/plain' });
const picked = { uri: 'file:///notes.txt', name: file.name, type: file.type, file };

/** What the local service makes of each kind of body. */
it.each<[kind: string, send: (rest: RestClient) => Promise<unknown>, answer: object]>([
  [
    'a record',
    (rest) => api.patchTask(rest, project.id, task.id, { newTaskName: 'Paint the hall' }),
    { result: { id: task.id, name: 'Paint the hall' } },
  ],
  [
    'a list',
    (rest) => api.updateSeenTask(rest, project.id, task.id, ['comments']),
    { result: { comments: expect.any(String) } },
  ],
  [
    'a form with a file',
    (rest) => api.createAttachment(rest, project.id, task.id, { file: picked }),
    { result: { filename: 'Café.txt' } },
  ],
  [
    'a record on DELETE',
    (rest) => api.deleteUserAccount(rest, { key: 'unknown' }).catch((error) => error.data),
    { status: 400, displayUserMessage: true },
  ],
])('sends %s', async (_kind, send, answer) => {
  const { app } = await signedIn(world({ projects: [project] }));
  expect(await send(app.clients.restClient)).toMatchObject(answer);
});
