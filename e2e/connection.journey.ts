import { expect, it } from 'vitest';
import { emma, world } from '../service/testing';
import { openClient } from './client';

const open = () => openClient({ world: world() }, { user: emma });
const home = { name: 'Projects' };

it('says when the connection is lost, and goes on when it is back', async () => {
  const { page, context } = await open();
  await page.getByRole('heading', home).waitFor();
  const notice = page.getByText('You currently have no Internet access');
  await context.setOffline(true);
  await notice.waitFor();
  await context.setOffline(false);
  await notice.waitFor({ state: 'detached' });
  await page.getByRole('heading', home).waitFor();
});

it('finds the way back to a service that was away at the start', async () => {
  const { page } = await open();
  await page.route('**/auth/user/', (route) => route.fulfill({ status: 503 }));
  await page.reload();
  await page.getByText('The service is temporarily unavailable').waitFor();
  expect(await page.getByRole('heading', home).count()).toBe(0);
  await page.unroute('**/auth/user/');
  await page.getByRole('button', { name: 'Refresh' }).click();
  await page.getByRole('heading', home).waitFor();
});

it('opens a screen whose code was lost on its way at first', async () => {
  const { page } = await open();
  await page.route('**/UserScreen*', (route) => route.abort(), { times: 1 });
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await page.getByRole('link', { name: 'Emma Hart' }).click();
  await page.getByRole('button', { name: 'Log out' }).waitFor();
});
