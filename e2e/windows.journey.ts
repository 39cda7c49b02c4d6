import { expect, it } from 'vitest';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';
import { stopClock } from './clock';

const openSettings = async () => {
  const house = aProject({ isPro: true });
  const client = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma, at: `/project/${house.id}/tasklist` },
  );
  await client.press('Project actions', 'Settings', 'Project', 'Display options');
  return { ...client, stored: () => client.service.state.projects.get(house.id)! };
};

it('takes a press that begins while a window still slides in', async () => {
  const { page, button, stored } = await openSettings();
  await stopClock(page);
  await button('Archive').dispatchEvent('click');
  await button('Confirm').waitFor();
  await page.clock.runFor(70);
  const { x, y, width, height } = (await button('Confirm').boundingBox())!;

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.clock.runFor(200);
  await page.mouse.up();
  await page.clock.resume();
  await expect.poll(() => stored().archivedBy).toBe(emma.id);
});

it('leaves the focus and the page to the user while a window fades away', async () => {
  const { page, context, button, option, picker } = await openSettings();
  const field = picker('Display by');
  const duration = option('Duration');
  const other = button('Collaboration on project');
  const hasFocus = (element: Element) => element === document.activeElement;
  await field.click();
  await page.getByRole('dialog').waitFor();

  const browser = await context.newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  await duration.click();
  await expect.poll(() => field.evaluate(hasFocus)).toBe(true);
  await other.click();
  const place = await other.boundingBox();

  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await duration.waitFor({ state: 'detached' });
  expect([await other.evaluate(hasFocus), await other.boundingBox()]).toEqual([true, place]);
});

it('does what was confirmed, also when its screen is left before the question has gone', async () => {
  const { page, context, press, button, stored } = await openSettings();
  await press('Archive');
  await button('Confirm').click({ trial: true });
  await page.getByRole('dialog').waitFor();
  const browser = await context.newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  await press('Confirm');
  await page.evaluate(() => location.assign('#/user'));
  await expect.poll(() => stored().archivedBy).toBe(emma.id);
});
