// @vitest-environment happy-dom
import { act } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { logout } from '@/data/store/accounts/session.records';
import { useConnectorStatusPolling } from '@/shell/connectorPolling';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';

afterEach(() => void vi.useRealTimers());

const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
const started = { syncStatus: 'started' };

/** Every connector answers the same. `polls` tells which one was asked after how many seconds. */
const open = async (connector: object, status = 200) => {
  const { app } = await signedIn(world());
  let trigger = (_connectorId: string) => {};
  const Screen = () => {
    trigger = useConnectorStatusPolling().triggerPolling;
    return null;
  };
  const { redraw } = await drawInApp(app, <Screen />);
  await redraw(null);
  vi.useFakeTimers();
  const start = Date.now();
  const polls: string[] = [];
  const { fetch } = app.network;
  app.network.fetch = async (address, init) => {
    const id = String(address).match(/connectors\/(\w+)/)?.[1];
    if (!id) return fetch(address, init);
    polls.push(`${id} ${Math.round((Date.now() - start) / 1000)}`);
    return Response.json({ result: { id, ...connector } }, { status });
  };
  return { app, trigger, polls };
};

const all = ['a 5', 'a 12', 'a 22', 'a 37', 'a 62', 'a 133'];

it.each([
  ['that is at work', started, 200, all],
  ['with a project under way', { syncStatus: 'finished', projects: [{ syncStatus: 'unsyncing' }] }, 200, all],
  ['with a resource under way', { projects: null, externalResources: [started] }, 200, all],
  ['that has finished', { syncStatus: null, projects: [{ syncStatus: 'finished' }] }, 200, ['a 5']],
  ['that is refused', started, 404, ['a 5']],
])('follows a connector %s, also after its screen is left', async (_, connector, status, expected) => {
  const { trigger, polls } = await open(connector, status);
  trigger('a');
  await pass(1000);
  expect(polls).toEqual(expected);
});

it('starts again at a second trigger, for that connector alone, and stops when the user leaves', async () => {
  const { app, trigger, polls } = await open(started);
  trigger('a');
  trigger('b');
  await pass(3);
  trigger('a');
  await pass(13);
  await act(() => app.modify(logout));
  await pass(1000);
  expect(polls).toEqual(['b 5', 'a 8', 'b 12', 'a 15']);
});
