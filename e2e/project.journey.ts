import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { aProject, aTask, aTasklist, emma, world } from '../service/testing';
import { openClient } from './client';
import { stopClock } from './clock';
import { moveFinger, placeOf } from './finger';

const house = aProject({
  name: 'House',
  tasklists: [
    aTasklist({
      name: 'Walls',
      tasks: [aTask({ name: 'Paint', members: [emma] }), aTask({ name: 'Plaster' })],
    }),
    aTasklist({ name: 'Roof', tasks: [aTask({ name: 'Tile' })] }),
    aTasklist({ name: 'Garden', tasks: [aTask({ name: 'Dig' })] }),
  ],
});

const phoneOf = (page: Page) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const press = (name: string) => button(name).click();
  return {
    button,
    press,
    text: (text: string) => page.getByText(text, { exact: true }),
    /** Waits until the dots tell this page of so many. */
    page: (place: string) => page.getByRole('img', { name: place, exact: true }).waitFor(),
    choose: (option: string) => page.getByRole('radio', { name: option, exact: true }).click(),
    fill: (field: string, text: string) => page.getByRole('textbox', { name: field }).fill(text),
  };
};

it('lets a mouse drag the lists, also by a row, and click a single dot', async () => {
  const { page, complaints } = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma, device: { viewport: { width: 390, height: 844 }, locale: 'en-GB' } },
  );
  const phone = phoneOf(page);
  const leftOf = async (name: string) => Math.round((await phone.text(name).boundingBox())!.x);
  const drag = async (name: string, distance: number) => {
    await phone.text(name).hover({ position: { x: 20, y: 5 } });
    const { x, y } = (await phone.text(name).boundingBox())!;
    // However long the hand takes to set off, it is no long press.
    await stopClock(page);
    await page.mouse.down();
    await page.mouse.move(x + 20 + distance, y + 5, { steps: 5 });
    await page.clock.resume();
  };
  await page.clock.install();
  await page.getByRole('link', { name: 'House' }).click();
  await phone.text('Paint').hover();
  const left = await leftOf('Paint');

  await drag('Paint', -30);
  await expect.poll(() => leftOf('Paint')).toBe(left - 30);
  await page.mouse.up();
  await expect.poll(() => leftOf('Paint')).toBe(left);
  await drag('Paint', -70);
  await page.mouse.up();
  await expect.poll(() => leftOf('Tile')).toBe(left);
  await drag('Tile', 250);
  await page.mouse.up();
  await expect.poll(() => leftOf('Paint')).toBe(left);
  expect(await page.evaluate('String(getSelection())')).toBe('');

  // The second of three dots is in their middle.
  const dots = (await page.getByRole('img', { name: '1/3' }).boundingBox())!;
  await page.mouse.click(dots.x + dots.width / 2, dots.y + dots.height / 2);
  await expect.poll(() => leftOf('Tile')).toBe(left);
  await phone.press('Last page');
  await phone.text('Dig').click();
  await page.getByRole('heading', { name: 'Dig' }).waitFor();
  expect(complaints).toEqual([]);
});

it('pages through the lists of a project, adds one and filters the tasks, and keeps it all', async () => {
  const { page, service, complaints } = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma },
  );
  const phone = phoneOf(page);
  const openHouse = () => page.getByRole('link', { name: 'House' }).click();
  const filterByUser = async (name: string) => {
    await phone.press('Filters');
    await page.getByRole('combobox', { name: 'Filter by user' }).click();
    await page.getByRole('dialog').getByRole('radio', { name, exact: true }).click();
    await phone.press('Close');
  };
  await openHouse();
  await phone.page('1/3');
  await placeOf(phone.text('Paint'));
  await moveFinger(page, { x: 350, y: 600 }, { x: 50, y: 600 });
  await phone.page('2/3');
  await phone.text('Tile').click();
  await phone.press('Back');
  await phone.page('2/3');
  await phone.press('Last page');
  await phone.page('3/3');
  await phone.press('First page');
  await phone.page('1/3');

  await phone.press('Add to the project');
  await phone.press('List');
  await phone.fill('Task list name', 'Floors');
  await phone.press('Confirm');
  await phone.page('2/4');
  await phone.press('Add to the project');
  await phone.press('Task');
  await page.getByRole('combobox', { name: 'Task list' }).getByText('Floors').waitFor();
  await phone.fill('Task name', 'Sand');
  await phone.press('Confirm');
  await phone.text('Sand').waitFor();

  await phone.press('Project actions');
  await filterByUser('Emma Hart');
  await phone.text('Sand').waitFor({ state: 'hidden' });
  await expect.poll(() => service.state.tasks.size).toBe(5);

  await page.reload();
  await openHouse();
  await phone.button('Project actions, some tasks are filtered').waitFor();
  await phone.text('Paint').waitFor();
  expect(await phone.text('Plaster').isVisible()).toBe(false);
  await phone.page('1/4');
  await phone.press('Project actions, some tasks are filtered');
  await filterByUser('All');
  await phone.text('Plaster').waitFor();
  expect(complaints).toEqual([]);
});

it('gives a new project its colour, everywhere and for good', async () => {
  const { page, service } = await openClient({ world: world({ projects: [house] }) }, { user: emma });
  const phone = phoneOf(page);
  await phone.press('Add a project');
  await phone.choose('King');
  await phone.fill('Project name', 'Boat');
  await phone.press('Confirm');
  await page.getByRole('heading', { name: 'Boat' }).waitFor();
  /** The colour that lies behind the title. */
  const ground = () =>
    page.getByRole('heading', { name: 'Boat' }).evaluate((title) => {
      let element: Element | null = title;
      const colorOf = (one: Element) => getComputedStyle(one).backgroundColor;
      while (element && colorOf(element) === 'rgba(0, 0, 0, 0)') element = element.parentElement;
      return element && colorOf(element);
    });
  await expect.poll(ground).toBe('rgb(0, 86, 255)');
  await expect.poll(() => [...service.state.items.values()].map(({ color }) => color)).toContain('0056FF');
  await page.reload();
  await page.getByRole('link', { name: 'Boat' }).click();
  await page.getByRole('heading', { name: 'Boat' }).waitFor();
  await expect.poll(ground).toBe('rgb(0, 86, 255)');
});
