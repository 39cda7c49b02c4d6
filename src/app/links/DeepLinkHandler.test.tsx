// @vitest-environment happy-dom
import { act } from 'react';
import { useLocation } from 'react-router';
import { expect, it } from 'vitest';
import { markAuthorisationPending } from '@/shell/pendingAuthorisation';
import { drawInApp, settle } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { DeepLinkHandler } from './DeepLinkHandler';
import { createLinkInbox } from './linkInbox';

const start = async ({ launch = '', isConnected = true } = {}) => {
  const { app } = await signedIn(world());
  const inbox = createLinkInbox();
  if (launch) inbox.add(`corvanta://${launch}`);
  const drawn = new Set<string>();
  const Screen = () => void drawn.add(useLocation().pathname);
  const handler = (key: string) => (
    <DeepLinkHandler key={key} inbox={inbox}>
      <Screen />
    </DeepLinkHandler>
  );
  const { history, redraw, setConnected } = await drawInApp(app, handler('first'), { isConnected });
  return {
    app,
    drawn,
    setConnected,
    reload: () => redraw(handler('second')),
    places: () => history.navigate.entries.map(({ pathname }) => pathname),
    open: async (body: string) => {
      await act(async () => inbox.add(`corvanta://${body}`));
      await settle();
    },
  };
};

it('opens on the launch link, and only once', async () => {
  const { drawn, places, reload } = await start({ launch: 'badges' });
  await reload();
  expect([...drawn]).toEqual(['/user/profile/badges']);
  expect(places()).toEqual(['/', '/user/profile/badges']);
});

it('shows the screens offline, and keeps links until the connection is back', async () => {
  const { drawn, places, open, setConnected } = await start({ launch: 'badges', isConnected: false });
  await open('buzz');
  expect([...drawn]).toEqual(['/']);
  await setConnected(true);
  expect(places()).toEqual(['/', '/user/profile/badges', '/user/buzzs']);
});

it('takes one code, and only of the provider that was asked', async () => {
  const { app, places, open } = await start();
  await markAuthorisationPending(app.clients.localClient, 'google');
  await open('outlook/?code=strange');
  expect(places()).toEqual(['/']);
  await open('google/?code=mine');
  await open('buzz');
  await open('google/?code=strange');
  expect(places()).toEqual(['/', '/user/connectors', '/user/buzzs']);
});

it('returns from a provider to the connectors that were left for it', async () => {
  const { app, places, open } = await start({ launch: 'connectors' });
  await markAuthorisationPending(app.clients.localClient, 'google');
  await open('google/?code=mine');
  expect(places()).toEqual(['/', '/user/connectors']);
});

it('says why an address was not verified, and goes home', async () => {
  const { places, open } = await start({ launch: 'buzz' });
  await open('verify-email/?key=spent');
  expect(document.body.textContent).toContain('This link has been used or is too old.');
  expect(places().at(-1)).toBe('/');
});
