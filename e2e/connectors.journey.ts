import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';
import { stopClock } from './clock';

const house = aProject({ name: 'House' });
const button = (around: Page | Locator, name: string) => around.getByRole('button', { name, exact: true });
const group = (around: Page | Locator, name: string) => around.getByRole('group', { name, exact: true });

/** Time passes for the service only when the journey says so, and then for the phone as well. */
const open = async (at: string) => {
  let now = Date.now();
  const client = await openClient(
    { world: world({ projects: [house], now: () => new Date(now) }) },
    { user: emma, at },
  );
  await client.page.clock.install();
  const pass = async (seconds: number) => {
    now += seconds * 1000;
    await client.page.clock.fastForward(seconds * 1000);
  };
  return { ...client, pass };
};

it('takes a project to a calendar that is not connected yet, and comes back to the project', async () => {
  const { page, pass, complaints } = await open(`/project/${house.id}/tasklist`);
  const openCalendars = async () => {
    for (const name of ['Project actions', 'Settings', 'Project', 'Synchronize'])
      await button(page, name).click();
  };
  await openCalendars();
  await button(group(page, 'Synchronizable on'), 'Google Calendar').click();
  await button(page, 'Allow').click();

  await openCalendars();
  const synchronised = group(page, 'Synchronized on');
  const offered = button(group(page, 'Synchronizable on'), 'Google Calendar');
  // One that hangs can be taken back.
  await button(synchronised, 'Google Calendar, Operation in progress').click();
  await pass(15);
  await offered.click();
  await synchronised.getByText('Operation in progress').waitFor();
  await pass(15);
  await button(synchronised, 'Google Calendar').click();
  await pass(15);
  await offered.waitFor();
  expect(complaints).toEqual([]);
});

it('connects a calendar, synchronises a project with it and disconnects', async () => {
  const { page, pass, complaints } = await open('/user/connectors');
  const outlook = group(page, 'Outlook');
  await button(outlook, 'Connect').click();
  await button(page, 'Allow').click();
  await page.getByText('now connected with your Outlook Calendar').waitFor();

  await button(group(outlook, 'House'), 'Synchronize').click();
  await button(outlook, 'Operation in progress').click({ force: true });
  await pass(15);
  await button(outlook, 'Unsynchronize').waitFor();

  await button(outlook, 'Disconnect').click();
  await button(outlook, 'Connect').waitFor();
  await group(outlook, 'House').waitFor({ state: 'detached' });
  expect(complaints).toEqual([]);
});

it('imports boards, tells how far it is and ends', async () => {
  const { page, pass, complaints } = await open('/user/connectors');
  await button(group(page, 'Trello'), 'Connect').click();
  await button(page, 'Allow').click();
  await page.getByRole('combobox', { name: 'Select projects' }).click();
  for (const name of ['Office garden', 'Summer party']) await page.getByRole('checkbox', { name }).click();
  await button(page, 'Confirm').click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await stopClock(page);
  const accepted = page.waitForResponse(/\/import\/$/);
  await button(page, 'Import selected projects').click();
  await accepted;
  await page.getByText('Import in progress...', { exact: true }).waitFor();
  await pass(5);
  await page.getByText('Import in progress... 50%').waitFor();
  await pass(5);
  await page.getByText('Import completed!').waitFor();
  await page.clock.resume();
  await pass(3);
  await page.getByText('Import completed!').waitFor({ state: 'detached' });
  await expect.poll(() => button(page, 'Import selected projects').isEnabled()).toBe(true);

  await button(page, 'Back').click();
  await page.getByRole('link', { name: 'New bicycle shed' }).waitFor();
  expect(await page.getByRole('link', { name: 'Summer party' }).count()).toBe(0);
  expect(complaints).toEqual([]);
});
