// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it, vi } from 'vitest';
import { storageKeys } from '@/data/manager/LocalClient';
import { login, logout } from '@/data/store/accounts/session.records';
import type { PushMessage, PushMessaging, PushPermission } from '@/platform/pushMessaging';
import { uncaughtErrors } from '@/platform/uncaughtErrors';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aUser, emma, openApp, PASSWORD, signedIn, world } from '@/testing/signedIn';
import { PushNotificationsProvider } from './PushNotificationsProvider';

const tom = aUser();

/** A phone's messaging service, whose token is the next number after each deletion. */
const aPhone = (given: Partial<PushMessaging> = {}) => {
  let token = 1;
  let permission: PushPermission = 'NOT_DETERMINED';
  const listeners: Record<string, ((message: PushMessage) => void) | undefined> = {};
  const listen = (event: string) => (listener: (message: PushMessage) => void) => {
    listeners[event] = listener;
    return () => void delete listeners[event];
  };
  const messaging: PushMessaging = {
    getPermission: async () => permission,
    requestPermission: async () => (permission = 'AUTHORIZED'),
    createChannel: async () => {},
    isRegistered: () => true,
    getToken: async () => `token-${token}`,
    deleteToken: async () => void token++,
    onTokenRefresh: listen('refresh'),
    onMessage: listen('message'),
    onOpened: listen('opened'),
    show: async () => {},
    getOpeningMessage: async () => undefined,
    ...given,
  };
  const tell = async (event: 'refresh' | 'message' | 'opened', message: PushMessage = { data: {} }) => {
    await act(async () => listeners[event]?.(message));
    await settle();
  };
  const view = (key = '') => (
    <PushNotificationsProvider key={key} messaging={messaging}>
      {null}
    </PushNotificationsProvider>
  );
  return { view, tell };
};

const start = async (given?: Partial<PushMessaging>) => {
  const { app, service } = await signedIn(world({ users: [tom] }));
  const sent = vi.spyOn(app.network, 'fetch');
  const phone = aPhone(given);
  const { history, redraw } = await drawInApp(app, phone.view());
  await settle();
  return {
    app,
    tell: phone.tell,
    reload: () => redraw(phone.view('again')),
    places: () => history.navigate.entries.map(({ pathname }) => pathname),
    keysOf: ({ id }: { id: string }) => service.state.users.get(id)?.pushKeys.map(({ key }) => key),
    count: (path: string) => sent.mock.calls.filter(([address]) => String(address).includes(path)).length,
  };
};

it('registers a token once, also one that comes late, and not again after a reload', async () => {
  let token = '';
  const { tell, reload, keysOf, count } = await start({ getToken: async () => token });
  token = 'late';
  await tell('refresh');
  await reload();
  await tell('refresh');
  expect(keysOf(emma)).toEqual(['late']);
  expect(count('registration-token')).toBe(1);
});

it('registers nothing without the permission', async () => {
  const { keysOf } = await start({ requestPermission: async () => 'DENIED' });
  expect(keysOf(emma)).toEqual([]);
});

it('gives the next user another token', async () => {
  const { app, keysOf } = await start();
  await act(() => app.modify(logout));
  await act(() => app.modify(login, { email: tom.email, password: PASSWORD }));
  await settle();
  expect([keysOf(emma), keysOf(tom)]).toEqual([['token-1'], ['token-2']]);
});

it('deletes the token of a session that ended while the app was closed', async () => {
  const app = openApp((await signedIn(world())).service);
  await app.clients.localClient.set(storageKeys.USER_ASSIGNED_TO_PUSH_NOTIFICATIONS, emma.id);
  const deleteToken = vi.fn(async () => {});
  await drawInApp(app, aPhone({ deleteToken }).view());
  await settle();
  expect(deleteToken).toHaveBeenCalledOnce();
});

it('shows a message, and asks for the count while somebody is signed in', async () => {
  const show = vi.fn(async () => {});
  const { app, tell, count } = await start({ show });
  await tell('message');
  await act(() => app.modify(logout));
  await tell('message');
  expect([show.mock.calls.length, count('unseen')]).toEqual([2, 1]);
});

it('opens the buzz of a press once, and the list for an id that is none', async () => {
  const launch = { id: 'launch', data: { buzz_id: '12' } };
  const { tell, reload, places } = await start({ getOpeningMessage: async () => launch });
  await tell('opened', launch);
  await reload();
  await tell('opened', { id: 'later', data: { buzz_id: '../me' } });
  expect(places()).toEqual(['/', '/user/buzzs/12', '/user/buzzs']);
});

it('goes on listening when the phone can’t tell what has opened the app', async () => {
  const report = vi.fn();
  uncaughtErrors.setHandler(report);
  const { tell, places } = await start({ getOpeningMessage: () => Promise.reject(new Error('No answer')) });
  await tell('opened', { data: { buzz_id: '7' } });
  expect(places()).toEqual(['/', '/user/buzzs/7']);
  expect(report).toHaveBeenCalledOnce();
});
