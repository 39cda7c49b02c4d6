import { expect, it } from 'vitest';
import { aProject, emma, world } from '../service/testing';
import { openClient, within } from './client';
import { stopClock } from './clock';

const house = aProject({ name: 'House' });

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
  const { press, button, group, pass, complaints } = await open(`/project/${house.id}/tasklist`);
  const openCalendars = () => press('Project actions', 'Settings', 'Project', 'Synchronize');
  const free = within(group('Synchronizable on'));
  const synchronised = within(group('Synchronized on'));
  await openCalendars();
  await free.button('Google Calendar').click();
  await button('Allow').click();

  await openCalendars();
  // One that hangs can be taken back.
  await synchronised.button('Google Calendar, Operation in progress').click();
  await pass(15);
  await free.button('Google Calendar').click();
  await synchronised.button('Google Calendar, Operation in progress').waitFor();
  await pass(15);
  await synchronised.button('Google Calendar').click();
  await pass(15);
  await free.button('Google Calendar').waitFor();
  expect(complaints).toEqual([]);
});

it('connects a calendar, synchronises a project with it and disconnects', async () => {
  const { page, button, group, pass, complaints } = await open('/user/connectors');
  const outlook = within(group('Outlook'));
  await outlook.button('Connect').click();
  await button('Allow').click();
  await page.getByText('now connected with your Outlook Calendar').waitFor();

  await within(outlook.group('House')).button('Synchronize').click();
  await outlook.button('Operation in progress').click({ force: true });
  await pass(15);
  await outlook.button('Unsynchronize').waitFor();

  await outlook.button('Disconnect').click();
  await outlook.button('Connect').waitFor();
  await outlook.group('House').waitFor({ state: 'detached' });
  expect(complaints).toEqual([]);
});

it('imports boards, tells how far it is and ends', async () => {
  const { page, press, button, checkbox, group, link, picker, text, pass, complaints } =
    await open('/user/connectors');
  await within(group('Trello')).button('Connect').click();
  await button('Allow').click();
  await picker('Select projects').click();
  for (const name of ['Office garden', 'Summer party']) await checkbox(name).click();
  await press('Confirm');
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await stopClock(page);
  const accepted = page.waitForResponse(/\/import\/$/);
  await press('Import selected projects');
  await accepted;
  await text('Import in progress...').waitFor();
  await pass(5);
  await page.getByText('Import in progress... 50%').waitFor();
  await pass(5);
  await page.getByText('Import completed!').waitFor();
  await page.clock.resume();
  await pass(3);
  await page.getByText('Import completed!').waitFor({ state: 'detached' });
  await expect.poll(() => button('Import selected projects').isEnabled()).toBe(true);

  await press('Back');
  await link('New bicycle shed').waitFor();
  expect(await link('Summer party').count()).toBe(0);
  expect(complaints).toEqual([]);
});
