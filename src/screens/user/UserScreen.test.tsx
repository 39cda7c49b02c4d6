// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { byRole, namesByRole, press } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aUser, emma, signedIn, world } from '@/testing/signedIn';
import { patternColors } from './headerPattern';
import { UserScreen } from './UserScreen';

vi.hoisted(() => {
  process.env.EXPO_PUBLIC_INTERNAL_USERS = '["tom@tidewell.example"]';
});

const tom = aUser();

it.each([
  ['Emma', emma, false],
  ['Tom, who builds the app,', tom, true],
])('leads %s to the pages of a user', async (_, user, isInternal) => {
  const { app } = await signedIn(world({ users: [tom] }), user);
  const { history } = await drawInApp(app, <UserScreen />);
  expect(namesByRole('link').includes('Debug')).toBe(isInternal);
  await press(byRole('link', 'Archives'));
  expect(history.location().pathname).toBe('/user/archived-projects');
});

it('keeps somebody signed in whose wish to leave did not reach the service', async () => {
  const { app } = await signedIn(world());
  await drawInApp(app, <UserScreen />);
  app.answer('auth/logout/', null, 503);
  await press(byRole('button', 'Log out'));
  await settle();
  expect(app.store.root.getEntity().id).toBe(emma.id);
  expect(document.body.textContent).toContain('The service is temporarily unavailable');
});

it.each([
  ['none', '', { outline: 'hsl(180, 63%, 50%)', fill: 'hsl(180, 51%, 71%)', hasTopLine: false }],
  ['a light one', 'ffd54a', { outline: '#e4bf42', fill: '#ffd54a', hasTopLine: true }],
  ['a dark one', '7a1f5c', { outline: '#7a1f5c', fill: '#9e758d', hasTopLine: false }],
])('draws the tiles in the colour of the workspace: %s', (_, color, expected) => {
  expect(patternColors(color)).toEqual(expected);
});
