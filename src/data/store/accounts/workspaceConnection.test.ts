import { afterEach, expect, test, vi } from 'vitest';
import { aProject, as, emma, PASSWORD, signedIn, world } from '@/testing/signedIn';
import { login, logout } from './session.records';
import { fetchWorkspace } from './workspace.records';
import { WebSocketClient, workspaceConnection } from './workspaceConnection.records';

afterEach(() => vi.unstubAllGlobals());

test('the channel brings the projects that other sessions create, until the user signs out', async () => {
  const socket = { send: vi.fn(), close: vi.fn(), onopen: () => {}, onmessage: (_: { data: string }) => {} };
  vi.stubGlobal('WebSocket', new Proxy(class {}, { construct: () => socket }));
  const house = aProject();
  const { app, service } = await signedIn(world({ projects: [house] }));
  app.clients.websocketClient = new WebSocketClient({ origin: 'wss://service.example' });
  await app.modify(login, { email: emma.email, password: PASSWORD });
  await app.fetch(fetchWorkspace());
  app.manager.openConnection(workspaceConnection);
  socket.onopen();
  expect(service.state.tokens.get(JSON.parse(socket.send.mock.lastCall![0]).token)).toBe(emma.id);

  const { result: instance } = await as(service).post(`accounts/${emma.account}/projects/`, {
    name: 'Garden',
  });
  const created = { sender: 'other', model: 'project', action: 'create', instance };
  const receive = (message: object) => {
    socket.onmessage({ data: JSON.stringify({ ...created, ...message }) });
    return app.store.root.getEntity().projectsIds;
  };
  for (const other of [
    { sender: app.store.root.getEntity().sessionId },
    { model: 'task' },
    { action: 'delete' },
  ]) {
    expect(receive(other)).toEqual([house.id]);
  }
  expect(receive({})).toEqual([instance.id, house.id]);
  await app.modify(logout);
  expect(socket.close).toHaveBeenCalledOnce();
});
