import { expect, test } from 'vitest';
import { type App, PASSWORD, signIn } from '@/testing/signedIn';
import { createService } from '../../../../service/service';
import { fetchAccountMemberTimelogs, getAccountMemberTimelogs } from '../accounts/agenda.records';
import { paginateReceivedBuzzs } from '../accounts/buzzs.records';
import { fetchConnectors } from '../accounts/connectors.records';
import { getUserAccountMember } from '../accounts/currentUser';
import { fetchCurrentProjectMembers } from '../projects/currentProject.records';
import { getProjects, picture } from './picture.fixtures';
import { answerTersely } from './terse.fixtures';
import { loadAll } from './workspace.fixtures';

async function look(app: App) {
  const { store } = app;
  await loadAll(app);
  for (const { id } of getProjects(store)) await app.fetch(fetchCurrentProjectMembers(id));
  await app.fetch(fetchConnectors());
  await app.fetch(paginateReceivedBuzzs());
  const memberId = getUserAccountMember(store)!.id;
  await app.modify(fetchAccountMemberTimelogs, { memberId });
  return {
    ...picture(store, store),
    rights: getProjects(store).map(({ profileType, members }) => ({ profileType, members })),
    agenda: app.select(getAccountMemberTimelogs({ memberId })).timelogs.map(({ id, total }) => [id, total]),
    lists: (['members', 'buzzs', 'connectors'] as const).map((key) =>
      store.collections.get(key).getAllEntities(),
    ),
  };
}

test('a whole workspace comes out the same from a service that says little', async () => {
  const service = createService({
    seed: 'team',
    now: () => new Date(2026, 2, 4, 10),
    settings: { password: PASSWORD },
    log: () => {},
  });
  const emma = [...service.state.users.values()].find(({ firstName }) => firstName === 'Emma')!
    .emailAddresses[0]!;
  const terse = await signIn(service, emma);
  answerTersely(terse);
  expect(await look(terse)).toEqual(await look(await signIn(service, emma)));
});
