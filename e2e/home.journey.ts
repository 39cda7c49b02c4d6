import { expect, it } from 'vitest';
import { openClient } from './client';
import { settings, signIn } from './signIn';

const english = {
  email: 'emma.hart@tidewell.example',
  home: 'Projects',
  project: 'Quayside Library',
  task: 'Add a task',
  completed: 'Completed tasks',
  add: 'Add a project',
  name: 'Project name',
  confirm: 'Confirm',
};
const french: typeof english = {
  email: 'luc.moreau@tidewell.example',
  home: 'Projets',
  project: 'Jardin partagé',
  task: 'Ajouter une tâche',
  completed: 'Tâches terminées',
  add: 'Ajouter un projet',
  name: 'Nom du projet',
  confirm: 'Valider',
};

it.each([
  ['English', english],
  ['French', french],
])('works on a project and creates another one in %s', async (_, texts) => {
  const { page, service, complaints } = await openClient({ settings });
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });
  const tile = (name: string) => page.getByRole('link', { name, exact: true });
  await signIn(page, texts.email);
  await tile(texts.project).click();
  await heading(texts.project).waitFor();
  const field = page.getByRole('textbox', { name: texts.task });
  await field.fill('Ring the ferryman');
  await field.press('Enter');
  const tick = page.getByRole('checkbox', { name: 'Ring the ferryman' });
  await tick.click();
  await tick.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: texts.completed }).click();
  await expect.poll(() => tick.isChecked()).toBe(true);

  await page.getByRole('button', { name: /^Menu(,|$)/ }).click();
  await tile(texts.home).click();

  await page.getByRole('button', { name: texts.add }).click();
  await page.getByRole('textbox', { name: texts.name }).fill('Ferry 12');
  await page.getByRole('radio', { name: 'King' }).click();
  await page.getByRole('button', { name: texts.confirm }).click();
  await heading('Ferry 12').waitFor();
  const { items, projects } = service.state;
  const ferry = () => [...items.values()].find(({ project }) => projects.get(project!)?.name === 'Ferry 12');
  await expect.poll(ferry).toMatchObject({ color: '0056FF' });
  await page.reload();
  await heading(texts.home).waitFor();
  await tile('Ferry 12').waitFor();
  expect(complaints).toEqual([]);
});

it('remembers which folders are closed', async () => {
  const { page } = await openClient({ settings });
  const tile = page.getByRole('link', { name: 'Quayside Library' });
  const folder = page.getByRole('button', { name: 'Clients', exact: true });
  await signIn(page, english.email);
  await tile.waitFor();
  await folder.click();
  await tile.waitFor({ state: 'detached' });
  await page.reload();
  await folder.and(page.getByRole('button', { expanded: false })).waitFor();
  expect(await tile.count()).toBe(0);
  await folder.click();
  await tile.waitFor();
});
