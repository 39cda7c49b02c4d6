import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';
import { stopClock } from './clock';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const openSettings = async () => {
  const house = aProject({ isPro: true });
  const client = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma, at: `/project/${house.id}/tasklist` },
  );
  for (const name of ['Project actions', 'Settings', 'Project', 'Display options']) {
    await button(client.page, name).click();
  }
  return { ...client, stored: () => client.service.state.projects.get(house.id)! };
};

it('takes a press that begins while a window still slides in', async () => {
  const { page, stored } = await openSettings();
  await stopClock(page);
  await button(page, 'Archive').dispatchEvent('click');
  await button(page, 'Confirm').waitFor();
  await page.clock.runFor(70);
  const { x, y, width, height } = (await button(page, 'Confirm').boundingBox())!;

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.clock.runFor(200);
  await page.mouse.up();
  await page.clock.resume();
  await expect.poll(() => stored().archivedBy).toBe(emma.id);
});

it('leaves the focus and the page to the user while a window fades away', async () => {
  const { page, context } = await openSettings();
  const field = page.getByRole('combobox', { name: 'Display by' });
  const other = button(page, 'Collaboration on project');
  const hasFocus = (element: Element) => element === document.activeElement;
  await field.click();
  const option = page.getByRole('radio', { name: 'Duration' });
  await page.getByRole('dialog').waitFor();

  const browser = await context.newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  await option.click();
  await expect.poll(() => field.evaluate(hasFocus)).toBe(true);
  await other.click();
  const place = await other.boundingBox();

  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await option.waitFor({ state: 'detached' });
  expect([await other.evaluate(hasFocus), await other.boundingBox()]).toEqual([true, place]);
});

it('does what was confirmed, also when its screen is left before the question has gone', async () => {
  const { page, context, stored } = await openSettings();
  await button(page, 'Archive').click();
  await button(page, 'Confirm').click({ trial: true });
  await page.getByRole('dialog').waitFor();
  const browser = await context.newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  await button(page, 'Confirm').click();
  await page.evaluate(() => location.assign('#/user'));
  await expect.poll(() => stored().archivedBy).toBe(emma.id);
});
