import { expect, test } from 'vitest';
import { type App, aMember, aProject, aTask, emma, signedIn, world } from '@/testing/signedIn';
import { fetchWorkspace, getUnseenBuzzCountMemoized, getWorkspace, updateWorkspace } from '.';

const anna = aMember();
const house = aProject({ members: [{ who: anna, level: 2 }], tasks: [aTask({ members: [anna] })] });
const garden = aProject({ name: 'Garden' });
const office = aProject({ name: 'Office' });
const folders = [{ name: 'Work', projects: [garden, office] }];

const workshop = async () => {
  const state = world({ members: [anna], folders, projects: [house] });
  const filter = { isDefault: false, filter: { and: [] } };
  state.accounts.get(emma.account)!.taskFilters = [
    { ...filter, id: 'mine', name: 'Mine', projectId: null, folderId: null },
  ];
  state.users.get(emma.id)!.buzzFilters = [{ ...filter, id: 'new', name: 'New' }];
  state.users.get(emma.id)!.sentBuzzFilters = [{ ...filter, id: 'sent', name: 'Sent' }];
  return (await signedIn(state)).app;
};

/** Lets the answers to one path through changed. */
const change = ({ network }: App, path: string, answer: (response: Response) => Promise<Response>) => {
  const { fetch } = network;
  network.fetch = async (address, init) => {
    const response = await fetch(address, init);
    return String(address).endsWith(path) ? answer(response) : response;
  };
};

test('the workspace comes in one step: people, side bar, projects and filters', async () => {
  const app = await workshop();
  await app.fetch(fetchWorkspace());

  const { collections, root } = app.store;
  const [folder, item] = collections.get('items').getEntities(root.getEntity().itemsIds);
  expect(folder).toMatchObject({ name: 'Work', project: null, assignedMembers: [] });
  expect(item).toMatchObject({ project: house.id, itemsIds: [], assignedMembers: [{ member: anna }] });
  expect(app.select(getWorkspace())).toMatchObject({
    membersIds: [anna.id, emma.member],
    projectsIds: [garden.id, office.id, house.id],
  });
  expect(root.getEntity()).toMatchObject({
    taskFiltersIds: ['mine'],
    notificationFiltersIds: ['new'],
    notificationSentBuzzFiltersIds: ['sent'],
  });
});

test('items stand where their positions say, in whichever order they come', async () => {
  const app = await workshop();
  change(app, 'me/sidebar/items/', async (response) => {
    const { result } = await response.json();
    for (const item of result) item.children.reverse();
    return Response.json({ result: result.reverse() });
  });
  await app.fetch(fetchWorkspace());
  const items = app.store.collections.get('items');
  const [folder, item] = items.getEntities(app.store.root.getEntity().itemsIds);
  expect(item!.project).toBe(house.id);
  expect(items.getEntities(folder!.itemsIds).map(({ project }) => project)).toEqual([garden.id, office.id]);
});

test('a failure of one request leaves everything as it was, and a refresh what it does not load', async () => {
  const app = await workshop();
  change(app, 'me/notifications/sent/filters/', async () => new Response('{}', { status: 503 }));
  const user = app.store.root.getEntity();
  await expect(app.fetch(fetchWorkspace())).rejects.toThrow();
  expect(app.store.root.getEntity()).toBe(user);

  change(app, 'me/notifications/sent/filters/', async () => Response.json({ result: [] }));
  await app.fetch(fetchWorkspace());
  await app.modify(updateWorkspace);
  expect(app.store.root.getEntity()).toMatchObject({
    taskFiltersIds: ['mine'],
    notificationFiltersIds: ['new'],
  });
});

test('a memoized selector gives the same object until its value changes', async () => {
  const { store, select } = await workshop();
  store.root.setEntity({ unseenBuzzCount: 2 });
  const getCount = getUnseenBuzzCountMemoized();
  const first = select(getCount());
  store.root.setEntity({ buzzCount: 9 });
  expect(select(getCount())).toBe(first);
  store.root.setEntity({ unseenBuzzCount: 1 });
  expect(select(getCount())).toEqual({ unseenBuzzCount: 1 });
});
