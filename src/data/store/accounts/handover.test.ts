import { expect, test } from 'vitest';
import type { Store } from '@/data/manager/storeTypes';
import { collectionsDefs } from '@/data/model';
import {
  type App,
  aMember,
  aProject,
  aTask,
  aUser,
  emma,
  openApp,
  PASSWORD,
  signedIn,
  world,
} from '@/testing/signedIn';
import { fetchAccountMemberships } from './memberships.records';
import { clearSession, login, logout } from './session.records';
import { fetchUser, updateUser } from './user.records';
import { fetchWorkspace, updateWorkspaceWithFilters } from './workspace.records';

const tom = aUser({ firstName: 'Tom' });
const credentials = { email: tom.email, password: PASSWORD };

const getContent = ({ root, collections }: Store) => {
  const { tokenKey: _, sessionId: __, ...user } = root.getEntity();
  const entities = collectionsDefs.map(({ key }) => [key, collections.get(key).getAllEntities()]);
  return { user, ...Object.fromEntries(entities) };
};

const arrive = async (app: App) => {
  await app.modify(login, credentials);
  await app.fetch(fetchWorkspace());
};

const ways: [string, (app: App) => Promise<unknown>][] = [
  ['signs out', (app) => app.modify(logout)],
  ['leaves for the first screen', (app) => app.modify(logout, { withRedirect: true })],
  ['is signed out by the app', (app) => app.modify(clearSession)],
  ['only makes room', async () => {}],
];

test.each(ways)(
  'of a user who %s nothing is left to the next one, whatever was under way',
  async (_, leave) => {
    const shared = aProject({ members: [{ who: tom, level: 2 }], tasks: [aTask({ members: [emma, tom] })] });
    const state = world({
      users: [tom],
      members: [aMember()],
      projects: [shared, aProject({ name: 'Own' })],
    });
    const { app, service } = await signedIn(state);
    await app.fetch(fetchWorkspace());

    const reading = app.late(() => [
      app.fetch(fetchWorkspace()),
      app.fetch(fetchUser()),
      app.fetch(fetchAccountMemberships()),
      app.modify(updateWorkspaceWithFilters),
      app.modify(updateUser, { firstName: 'Emily' }),
    ]);
    app.answer('me/', null, 503);
    const refused = app.late(() => [app.modify(updateUser, { lastName: 'Heart' })]);
    await leave(app);
    await arrive(app);
    reading.arrive();
    refused.arrive();
    await Promise.allSettled([...reading.running, ...refused.running]);

    const fresh = openApp(service);
    await arrive(fresh);
    expect(getContent(app.store)).toEqual(getContent(fresh.store));
    await app.fetch(fetchUser());
    expect(app.store.root.getEntity().id).toBe(tom.id);
  },
);
