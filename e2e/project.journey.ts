import { expect, it } from 'vitest';
import { aProject, aTask, aTasklist, emma, world } from '../service/testing';
import { openClient } from './client';
import { stopClock } from './clock';
import { moveFinger, placeOf, slideIn } from './finger';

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

it('lets a mouse drag the lists, also by a row, and click a single dot', async () => {
  const { page, press, heading, link, text, complaints } = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma, device: { viewport: { width: 390, height: 844 }, locale: 'en-GB' } },
  );
  const leftOf = async (name: string) => Math.round((await text(name).boundingBox())!.x);
  const drag = async (name: string, distance: number) => {
    await text(name).hover({ position: { x: 20, y: 5 } });
    const { x, y } = (await text(name).boundingBox())!;
    // However long the hand takes to set off, it is no long press.
    await stopClock(page);
    await page.mouse.down();
    await page.mouse.move(x + 20 + distance, y + 5, { steps: 5 });
    await page.clock.resume();
  };
  await page.clock.install();
  await link('House').click();
  await slideIn(text('Paint'));
  await text('Paint').hover();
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
  await press('Last page');
  await text('Dig').click();
  await heading('Dig').waitFor();
  expect(complaints).toEqual([]);
});

it('pages through the lists of a project, adds one and filters the tasks, and keeps it all', async () => {
  const { page, service, press, choose, button, field, link, picker, text, complaints } = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma },
  );
  const openHouse = () => link('House').click();
  /** Waits until the dots tell this page of so many. */
  const isAt = (place: string) => page.getByRole('img', { name: place, exact: true }).waitFor();
  const filterByUser = async (name: string) => {
    await press('Filters');
    await choose(picker('Filter by user'), name);
    await press('Close');
  };
  await openHouse();
  await isAt('1/3');
  await slideIn(text('Paint'));
  await placeOf(text('Paint'));
  await moveFinger(page, { x: 350, y: 600 }, { x: 50, y: 600 });
  await isAt('2/3');
  await text('Tile').click();
  await press('Back');
  await isAt('2/3');
  await press('Last page');
  await isAt('3/3');
  await press('First page');
  await isAt('1/3');

  await press('Add to the project', 'List');
  await field('Task list name').fill('Floors');
  await press('Confirm');
  await isAt('2/4');
  await press('Add to the project', 'Task');
  await picker('Task list').getByText('Floors').waitFor();
  await field('Task name').fill('Sand');
  await press('Confirm');
  await text('Sand').waitFor();

  await press('Project actions');
  await filterByUser('Emma Hart');
  await text('Sand').waitFor({ state: 'hidden' });
  await expect.poll(() => service.state.tasks.size).toBe(5);

  await page.reload();
  await openHouse();
  await button('Project actions, some tasks are filtered').waitFor();
  await text('Paint').waitFor();
  expect(await text('Plaster').isVisible()).toBe(false);
  await isAt('1/4');
  await press('Project actions, some tasks are filtered');
  await filterByUser('All');
  await text('Plaster').waitFor();
  expect(complaints).toEqual([]);
});

it('gives a new project its colour, everywhere and for good', async () => {
  const { page, service, press, field, heading, link, option } = await openClient(
    { world: world({ projects: [house] }) },
    { user: emma },
  );
  await press('Add a project');
  await option('King').click();
  await field('Project name').fill('Boat');
  await press('Confirm');
  await heading('Boat').waitFor();
  /** The colour that lies behind the title. */
  const ground = () =>
    heading('Boat').evaluate((title) => {
      let element: Element | null = title;
      const colorOf = (one: Element) => getComputedStyle(one).backgroundColor;
      while (element && colorOf(element) === 'rgba(0, 0, 0, 0)') element = element.parentElement;
      return element && colorOf(element);
    });
  await expect.poll(ground).toBe('rgb(0, 86, 255)');
  await expect.poll(() => [...service.state.items.values()].map(({ color }) => color)).toContain('0056FF');
  await page.reload();
  await link('Boat').click();
  await heading('Boat').waitFor();
  await expect.poll(ground).toBe('rgb(0, 86, 255)');
});
