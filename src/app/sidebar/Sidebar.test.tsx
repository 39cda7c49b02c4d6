// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { fetchAccountMemberships } from '@/data/store/accounts/memberships.records';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { allByRole, byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aProject, signedIn, world } from '@/testing/signedIn';
import { Sidebar } from './Sidebar';

const house = aProject({ name: 'House' });
const folders = [
  { name: 'Clients', projects: [house] },
  { name: 'Exemples de projets', projects: [aProject({ name: 'Sample' })] },
];

const start = async ({ isConnected = true } = {}) => {
  const { app } = await signedIn(world({ folders }));
  await app.fetch(fetchWorkspace());
  await app.fetch(fetchAccountMemberships());
  const drawn = await drawInApp(app, <Sidebar />, { isConnected });
  await settle();
  return drawn;
};
const projects = () => namesByRole('link').filter((name) => ['House', 'Sample'].includes(name));

it('starts with the example folders closed and remembers what the user opens and closes', async () => {
  const { redraw } = await start();
  expect(projects()).toEqual(['House']);
  await press(byRole('button', 'Clients'));
  await press(byRole('button', 'Exemples de projets'));
  expect(projects()).toEqual(['Sample']);
  await redraw(null);
  await redraw(<Sidebar />);
  await settle();
  expect(projects()).toEqual(['Sample']);
});

it('searches everywhere from three letters on, and keeps the last query at hand', async () => {
  const { history } = await start();
  const submit = async (text: string) => {
    await type(byRole('textbox', 'Search'), text);
    await press(byRole('button', 'Search'));
  };
  await submit('pa');
  expect(history.location().pathname).toBe('/');
  await submit('oak/wax 5%');
  expect(history.location()).toMatchObject({
    pathname: `/search/${encodeURIComponent('oak/wax 5%')}`,
    state: { projectId: null },
  });
  byRole('button', 'oak/wax 5%');
});

it('leaves only the search open to those who are offline', async () => {
  await start({ isConnected: false });
  const enabled = allByRole('link').filter(({ element }) => element.getAttribute('aria-disabled') !== 'true');
  expect(enabled).toEqual([]);
  expect(byRole('textbox', 'Search').hasAttribute('disabled')).toBe(false);
});
