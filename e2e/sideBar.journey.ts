import { it } from 'vitest';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';

it('leads from one place to another', async () => {
  const folders = [{ name: 'Clients', projects: [aProject({ name: 'House' })] }];
  const { page } = await openClient({ world: world({ folders }) }, { user: emma });
  const openSideBar = () => page.getByRole('button', { name: 'Menu', exact: true }).click();
  const dashboard = page.getByRole('link', { name: 'Dashboard' });

  await openSideBar();
  await page.getByRole('button', { name: 'Clients', exact: true }).click();
  await page.getByRole('link', { name: 'House' }).waitFor({ state: 'detached' });
  await dashboard.click();
  await page.getByRole('heading', { name: 'Dashboard' }).waitFor();
  await dashboard.waitFor({ state: 'hidden' });
});
