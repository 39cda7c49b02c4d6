// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it } from 'vitest';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { archiveItem } from '@/data/store/projects/itemChanges.records';
import { drawInApp } from '@/testing/drawInApp';
import { aProject, signedIn, world } from '@/testing/signedIn';
import { LostProjects } from './LostProjects';

const [house, garden] = [aProject(), aProject()];
const inHouse = `/project/${house.id}/tasklist/`;
const inGarden = `/project/${garden.id}/tasklist/`;

it.each([
  { where: 'in it', before: [inGarden, inHouse], after: [inGarden, '/'] },
  { where: 'in one of its tasks', before: [inHouse, `/project/${house.id}/task/paint/who`], after: ['/'] },
  { where: 'elsewhere by then', before: [inHouse, '/user', inGarden], after: ['/user', inGarden] },
])('leaves no way to an archived project to a user who is $where', async ({ before, after }) => {
  const folders = [{ id: 'clients', name: 'Clients', projects: [house] }];
  const { app } = await signedIn(world({ folders, projects: [garden] }));
  await app.fetch(fetchWorkspace());
  const [pathname, ...others] = before;
  const { history } = await drawInApp(app, <LostProjects />, { pathname });
  for (const place of others) await act(async () => history.navigate(place));
  await act(() => app.modify(archiveItem, { itemId: 'clients' }));
  expect(history.navigate.entries.map((entry) => entry.pathname)).toEqual(after);
  expect(history.location().pathname).toBe(after.at(-1));
});
