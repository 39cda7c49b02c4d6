import { expect, it } from 'vitest';
import { aMember, aProject, aTask, emma, world } from '../service/testing';
import { openClient, within } from './client';

it('follows a count to its tasks, ticks one, loads more and comes back to the same place', async () => {
  const tasks = Array.from({ length: 121 }, (_, index) => aTask({ name: `Task ${index}.` }));
  const state = world({ tasks });
  state.users.get(emma.id)!.personalWidgets = [{ id: 'toPlan', kind: 'toPlan', color: 'FF6A00' }];
  const { press, button, checkbox, link, tab, complaints } = await openClient(
    { world: state },
    { user: emma, at: '/dashboard' },
  );
  const row = (index: number) => link(new RegExp(`Task ${index}\\.`));

  await link('121 To plan').click();
  await checkbox('Task 1.').click();
  await row(1).waitFor({ state: 'detached' });
  await expect.poll(() => state.tasks.get(tasks[1]!.id)!.completion).toBe(100);

  await press('Display the next 50 tasks', 'Display the next 20 tasks');
  await button(/Display the next/).waitFor({ state: 'detached' });
  await row(101).click();
  await tab('When').waitFor();
  await press('Back');
  await row(101).waitFor();

  await press('Back');
  await link('120 To plan').waitFor();
  expect(complaints).toEqual([]);
});

it('opens a shared widget, which a task leaves when it is no longer important', async () => {
  const anna = aMember();
  const important = (name: string) => aTask({ name, isImportant: true, members: [anna] });
  const house = aProject({
    members: [{ who: anna, level: 2 }],
    tasks: [important('Paint'), important('Tile')],
  });
  const state = world({ members: [anna], projects: [house] });
  const widget = { widget: 'widget-important', color: null, size: 50, tag: null };
  state.users.get(emma.id)!.customWidgets = [
    { ...widget, id: 'anna', name: 'Urgent', member: anna.id, project: house.id },
    { ...widget, id: 'late', name: 'Late', member: null, project: null, widget: 'widget-late' },
  ];
  const { page, press, heading, link, tab, complaints } = await openClient(
    { world: state },
    { user: emma, at: '/dashboard' },
  );

  await tab('Customized').click();
  await link('Late All members All projects 0').click();
  await page.getByText('No tasks to display').waitFor();
  await press('Back');

  await link('Urgent Anna Berg House 2').click();
  await heading('Urgent').waitFor();
  await page.getByRole('switch', { name: 'Paint is important' }).click();
  await link(/Paint/).waitFor({ state: 'detached' });
  await press('Back');
  await link('Urgent Anna Berg House 1').waitFor();
  expect(complaints).toEqual([]);
});

it('reads the statistics by month, week and day, back and forth, and for personal projects alone', async () => {
  const done = (...days: string[]) =>
    days.map((day) => aTask({ completion: 100, completedAt: `${day}T12:00:00Z` }));
  const projects = [
    aProject({ isPro: true, tasks: done('2026-01-20', '2026-03-09', '2026-03-16', '2026-03-16') }),
    aProject({ isPro: false, tasks: done('2026-03-16') }),
  ];
  const { page, address, button, group, option, complaints } = await openClient(
    { world: world({ projects }) },
    { user: emma, at: 'corvanta://statistics_dashboard', now: new Date(2026, 2, 17, 12) },
  );
  const card = group('Completed tasks');
  const choose = (name: string) => card.getByRole('radio', { name }).click();
  const press = (name: string) => card.getByRole('button', { name }).click();
  const selected = (name: string) => card.getByRole('radio', { name, checked: true });

  await selected('March 2026, 4 (professional: 3, personal: 1)').waitFor();
  await card.getByRole('img', { name: 'Average: 0.83' }).waitFor();
  await choose('January 2026, 1');
  await selected('January 2026').getByText('1', { exact: true }).waitFor();

  await within(card).option('Week').click();
  await card.getByText('week 8 - week 12').waitFor();
  await card.getByRole('img', { name: 'Average: 0.80' }).waitFor();

  await choose('Day');
  await selected('16/03/2026, 3').waitFor();
  await press('Next period');
  await card.getByText('No activity during this period').waitFor();
  await press('Previous period');
  await press('Previous period');
  await selected('09/03/2026, 1 (professional: 1, personal: 0)').waitFor();

  await button('Filter').click();
  await option('Personal projects').click();
  await card.getByText('No activity during this period').waitFor();

  await page.goto(`${address}/client.html`);
  await page.goto(`${address}/client.html#/dashboard`);
  await button('Filter, one is active').waitFor();
  await within(card).option('March 2026, 1').waitFor();
  expect(complaints).toEqual([]);
});
