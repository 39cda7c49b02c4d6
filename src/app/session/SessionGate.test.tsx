// @vitest-environment happy-dom
import { act } from 'react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { autoAuthenticate } from '@/data/store/accounts/session.records';
import { uncaughtErrors } from '@/platform/uncaughtErrors';
import { byRole, press } from '@/testing/draw';
import { drawInApp } from '@/testing/drawInApp';
import { openApp, signedIn, world } from '@/testing/signedIn';
import { SessionGate } from './SessionGate';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  uncaughtErrors.setHandler(() => {});
});
afterEach(() => void vi.useRealTimers());

const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const shown = () => document.body.textContent;

/** The gate on a phone that has kept a session. */
const start = async ({
  isConnected = true,
  answers = [] as (number | null)[],
  isReload = false,
  minor = 0,
} = {}) => {
  const { app: before, service } = await signedIn(world());
  const app = openApp(service);
  await app.clients.authClient.setToken((await before.clients.authClient.getToken())!);
  if (isReload) await app.modify(autoAuthenticate);
  app.network.fetch = async (...call) => {
    if (String(call[0]).endsWith('/version/'))
      return Response.json({ result: { current: { major: 19, minor } } });
    const status = answers.shift();
    if (status === null) throw new Error('No connection');
    return status ? new Response('{}', { status }) : service.fetch(...call);
  };
  const gate = (
    <SessionGate>
      <Text>The app</Text>
    </SessionGate>
  );
  const { history, setConnected } = await drawInApp(app, gate, { isConnected });
  await wait(0);
  const connect = async () => {
    await setConnected(true);
    await wait(0);
  };
  return { history, app, connect };
};

it.each([
  { answer: 'the user', answers: [], place: '/', isSignedIn: true },
  { answer: 'that the session is void', answers: [401], place: '/', isSignedIn: false },
  {
    answer: 'after a reload that the session is void',
    answers: [401],
    isReload: true,
    place: '/',
    isSignedIn: false,
  },
  { answer: 'that the user may not come in', answers: [403], place: '/', isSignedIn: false },
  { answer: 'that the app is too old', answers: [426], place: '/need-update', isSignedIn: false },
])('opens when the service answers $answer', async ({ place, isSignedIn, ...situation }) => {
  const { history, app } = await start(situation);
  expect(shown()).toBe('The app');
  expect(history.location().pathname).toBe(place);
  expect(!!app.store.root.getEntity().id).toBe(isSignedIn);
});

it('lets nothing lead past the update that a newer service asks for', async () => {
  const { history } = await start({ minor: 1 });
  await act(async () => history.navigate('/user'));
  expect(shown()).toContain('A new version is available');
  expect(shown()).not.toContain('The app');
});

it('tries again by itself, less and less often, also after the service was away', async () => {
  await start({ answers: [503, null] });
  expect(shown()).toContain('The service is temporarily unavailable');
  await wait(2000);
  await wait(3999);
  expect(shown()).toContain('This could not be loaded.');
  await wait(1);
  expect(shown()).toBe('The app');
});

it('tries again at once for a user who asks', async () => {
  await start({ answers: [500] });
  await press(byRole('button', 'Try again'));
  await wait(0);
  expect(shown()).toBe('The app');
});

it('says that there is no connection, and opens when it is there', async () => {
  const { connect } = await start({ isConnected: false });
  expect(shown()).toContain('no Internet access');
  await connect();
  expect(shown()).toBe('The app');
});
