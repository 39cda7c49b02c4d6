import { expect, it } from 'vitest';
import { openClient } from './client';
import { settings, signIn } from './signIn';

const english = {
  email: 'emma.hart@tidewell.example',
  home: 'Projects',
  project: 'Quayside Library',
  task: 'Add a task',
  completed: /^Completed tasks/,
  add: 'Add a project',
  name: 'Project name',
  confirm: 'Confirm',
};
const french: typeof english = {
  email: 'luc.moreau@tidewell.example',
  home: 'Projets',
  project: 'Jardin partagé',
  task: 'Ajouter une tâche',
  completed: /^Tâches terminées/,
  add: 'Ajouter un projet',
  name: 'Nom du projet',
  confirm: 'Valider',
};

it.each([
  ['English', english],
  ['French', french],
])('works on a project and creates another one in %s', async (_, texts) => {
  const { page, service, press, checkbox, field, heading, link, option, complaints } = await openClient({
    settings,
  });
  await signIn(page, texts.email);
  await link(texts.project).click();
  await heading(texts.project).waitFor();
  await field(texts.task).fill('Ring the ferryman');
  await field(texts.task).press('Enter');
  const tick = checkbox('Ring the ferryman');
  await tick.click();
  await tick.waitFor({ state: 'detached' });
  await press(texts.completed);
  await expect.poll(() => tick.isChecked()).toBe(true);

  await press(/^Menu(,|$)/);
  await link(texts.home).click();

  await press(texts.add);
  await field(texts.name).fill('Ferry 12');
  await option('King').click();
  await press(texts.confirm);
  await heading('Ferry 12').waitFor();
  const { items, projects } = service.state;
  const ferry = () => [...items.values()].find(({ project }) => projects.get(project!)?.name === 'Ferry 12');
  await expect.poll(ferry).toMatchObject({ color: '0056FF' });
  await page.reload();
  await heading(texts.home).waitFor();
  await link('Ferry 12').waitFor();
  expect(complaints).toEqual([]);
});

it('remembers which folders are closed', async () => {
  const { page, button, link } = await openClient({ settings });
  const tile = link('Quayside Library');
  const folder = button('Clients');
  await signIn(page, english.email);
  await tile.waitFor();
  await folder.click();
  await tile.waitFor({ state: 'detached' });
  await page.reload();
  await button('Clients', { expanded: false }).waitFor();
  expect(await tile.count()).toBe(0);
  await folder.click();
  await tile.waitFor();
});
