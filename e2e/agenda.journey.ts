import { expect, it } from 'vitest';
import { aProject, aTask, emma, world } from '../service/testing';
import { openClient } from './client';
import { placeOf } from './finger';

const MONDAY = new Date(2027, 2, 1, 10);

const english = {
  locale: 'en-GB',
  day: (day: number) =>
    `Add on ${['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday'][day - 1]} ${day} March 2027`,
  newTask: 'New task',
  timelog: 'Timelog',
  offday: 'Offday',
  project: 'Select a project',
  tasklist: 'Select tasklist',
  task: 'Select a task',
  name: 'Task name',
  description: 'Description',
  endDate: 'End date',
  friday: 'Friday 5 March 2027',
  startHour: 'Start hour',
  endHour: 'End hour',
  switchUnit: 'Switch unit',
  plan: 'Planned',
  achieved: 'Achieved',
  confirm: 'Confirm',
  remove: 'Remove',
  who: 'Who',
  time: 'Timelog',
  back: 'Back',
  sum: '6.5 h',
};
const french: typeof english = {
  locale: 'fr-FR',
  day: (day) => `Ajouter le ${['Lundi', 'Mardi', 'Mercredi', 'Jeudi', 'Vendredi'][day - 1]} ${day} Mars 2027`,
  newTask: 'Nouvelle tâche',
  timelog: 'Saisie des temps',
  offday: 'Indisponibilité',
  project: 'Sélectionner un projet',
  tasklist: 'Sélectionner une liste de tâches',
  task: 'Sélectionner une tâche',
  name: 'Nom de la tâche',
  description: 'Description',
  endDate: 'Date de fin',
  friday: 'Vendredi 5 Mars 2027',
  startHour: 'Heure de début',
  endHour: 'Heure de fin',
  switchUnit: "Changer d'unité",
  plan: 'Planifié',
  achieved: 'Réalisé',
  confirm: 'Valider',
  remove: 'Retirer',
  who: 'Qui',
  time: 'Temps',
  back: 'Retour',
  sum: '6,5 h',
};

const openAgenda = (state: ReturnType<typeof world>, locale = 'en-GB') => {
  if (locale === 'fr-FR')
    Object.assign(state.users.get(emma.id)!.preferences, { uiLanguage: 'fr', uiDateFormat: 'FR' });
  const device = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale };
  return openClient({ world: state }, { user: emma, device, at: '/user/agenda', now: MONDAY });
};

it.each([english, french])('plans and logs a week, and finds it in the task ($locale)', async (words) => {
  const state = world({ projects: [aProject({ isPro: true })] });
  const { press, choose, field, picker, link, tab, group, complaints } = await openAgenda(
    state,
    words.locale,
  );
  const rows = link(/Paint/);

  await press(words.day(1), words.newTask);
  await choose(picker(words.project), 'House');
  await choose(picker(words.tasklist), 'To do');
  await field(words.name).fill(' Paint ');
  await choose(picker(words.endDate), words.friday);
  await press(words.confirm);
  await expect.poll(() => rows.count()).toBe(5);

  for (const [day, planned, achieved] of [
    [1, '4', '4'],
    [2, '2', '2.5'],
  ] as const) {
    await press(words.day(day), words.timelog);
    await choose(picker(words.project), 'House');
    await choose(picker(words.task), 'Paint');
    if (day === 1) await press(words.switchUnit);
    await press(new RegExp(`^${words.plan},`));
    await field(words.plan).fill(planned);
    await press(new RegExp(`^${words.achieved},`));
    await field(words.achieved).fill(achieved);
    await press(words.confirm);
  }
  await rows.first().getByRole('img', { name: '50%' }).waitFor();
  await rows.nth(1).getByRole('img', { name: '25%' }).waitFor();

  await rows.first().click();
  await tab(words.who).click();
  await press(words.time);
  const wholeTask = group(`Emma Hart, ${words.time}`);
  await expect
    .poll(() => wholeTask.innerText())
    .toMatch(new RegExp(`${words.plan}\\s+6 h\\s+${words.achieved}\\s+${words.sum}`));
  await press(words.back);
  await expect.poll(() => rows.count()).toBe(5);
  expect(complaints).toEqual([]);
});

it.each([english, french])('shows half a day off, and takes it away ($locale)', async (words) => {
  const state = world();
  const { page, press, choose, field, picker, complaints } = await openAgenda(state, words.locale);
  await press(words.day(3), words.offday);
  await field(words.description).fill('Dentist');
  await choose(picker(words.startHour), '13:00');
  await choose(picker(words.endHour), '15:00');
  await choose(picker(words.endHour), '17:00');
  await press(words.confirm);
  await page.getByText('13:00 - 17:00').waitFor();
  await page.getByRole('img', { name: '50%' }).waitFor();

  await press(`${words.remove} Dentist`, words.confirm);
  await page.getByText('Dentist').waitFor({ state: 'detached' });
  await expect.poll(() => state.members.get(emma.member)!.offDays).toEqual([]);
  expect(complaints).toEqual([]);
});

it('stays in its place while earlier months come, for years, and comes back there from a task', async () => {
  const at = (date: string) => ({ date, offset: 0, unit: 'd' as const, lastModified: '' });
  const oneAMonth = Array.from({ length: 36 }, (_, index) => {
    const first = (month: number) => new Date(Date.UTC(2024, 2 + month)).toISOString().slice(0, 10);
    return aTask({
      name: `From ${first(index)}`,
      members: [emma],
      start: at(first(index)),
      finish: at(first(index + 1)),
    });
  });
  const { page, press, button, heading, link, option, tab, complaints } = await openAgenda(
    world({ tasks: oneAMonth }),
  );
  const topOf = async (day: string) => (await heading(day).boundingBox())!.y;
  const topDay = page.getByRole('radiogroup').getByRole('radio', { checked: true });
  const { y: top } = await placeOf(heading('Monday 1 March 2027'));

  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  await page.route(/timelogs.*start=2025-0[12]/, (route) => arrival.then(() => route.continue()));
  await button('Previous week').focus();
  for (let week = 0; week < 106; week++) await page.keyboard.press('Enter');
  await option('Wednesday 19 February 2025').click();
  await expect.poll(() => topOf('Wednesday 19 February 2025')).toBe(top);
  await page.mouse.move(190, 500);
  await page.mouse.wheel(0, -100);
  await expect.poll(() => topOf('Wednesday 19 February 2025')).toBe(top + 100);
  await expect.poll(() => topDay.getAttribute('aria-label')).toBe('Sunday 16 February 2025');
  const before = await topOf('Monday 17 February 2025');

  arrive();
  const row = link(/From 2025-02-01/);
  await row.first().waitFor();
  await expect.poll(() => topOf('Monday 17 February 2025')).toBe(before);

  await row.nth(3).click();
  await tab('Who').waitFor();
  await press('Back');
  await expect.poll(() => topOf('Sunday 16 February 2025')).toBe(top);
  expect(complaints).toEqual([]);
});
