// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it } from 'vitest';
import { byRole, press } from '@/testing/draw';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { NotFoundScreen } from './NotFoundScreen';

it.each([
  ['to where the user came from', ['/team'], '/team'],
  ['to the start from the first place of all', [], '/'],
])('leads back %s', async (_, way, place) => {
  const { app } = await signedIn(world());
  const [first = '/not-found', ...others] = [...way, '/not-found'];
  const { history } = await drawInApp(app, <NotFoundScreen />, { pathname: first });
  for (const pathname of others) await act(async () => history.navigate(pathname));
  await press(byRole('button', 'Back'));
  expect(history.location().pathname).toBe(place);
});
