import { expect, test } from 'vitest';
import { aMember, aProject, aUser, emma, signedIn, world } from '@/testing/signedIn';
import {
  fetchAccountPermissions,
  getAccountMembers,
  getAccountMembersIds,
  getCurrentAccount,
  getCurrentMember,
  getMemberProjectPermission,
} from './currentAccount.records';
import { selectTaskFilter, selectTaskFilters } from './taskFilters.records';
import { fetchWorkspace } from './workspace.records';

const anna = aMember({ name: 'Anna' });
const bob = aMember({ name: 'Bob' });
const house = aProject({ members: [{ who: anna, level: 2 }] });
const garden = aProject();

const loaded = async () => {
  const folders = [{ id: 'folder', name: 'Work', projects: [garden] }];
  const { app } = await signedIn(world({ members: [anna, bob], folders, projects: [house] }));
  await app.fetch(fetchWorkspace());
  return app;
};

test('members come with the catalogue entries of their badges, as the same objects while nothing changes', async () => {
  const { store, select } = await loaded();
  const entry = { badgeId: 'b', progress: 1, unlockedLevel: 1, description: '', nextLevelDescription: null };
  store.collections.get('members').setEntity({ id: anna.id, badges: [entry] });
  const [first, second] = select(getCurrentAccount()).accountMembers;
  expect(first!.badges).toEqual([{ ...entry, badge: undefined }]);
  store.collections.get('badges').setEntity({ badgeId: 'b', title: 'Helper' });
  const members = select(getCurrentAccount(emma.account)).accountMembers;
  expect(members[0]!.badges[0]!.badge).toMatchObject({ title: 'Helper' });
  expect(members[1]).toBe(second);
  expect(select(getCurrentAccount('unknown')).accountMembers).toEqual([]);
});

test('another member is shown with the shared projects; the own one is not another', async () => {
  const { select } = await loaded();
  const { member, memberProjects } = select(getCurrentMember(anna.id));
  expect(member).toMatchObject({ name: 'Anna' });
  expect(memberProjects.map(({ id }) => id)).toEqual([house.id]);
  expect(select(getCurrentMember(emma.member)).member).toBeUndefined();
  expect(select(getAccountMembersIds())).toEqual({
    virtualMemberIds: [anna.id, bob.id],
    realMemberUserIds: [emma.id],
  });
  const place = { projectId: house.id, memberId: anna.id };
  expect(select(getMemberProjectPermission(place)).projectPermissionId).toBe(2);
});

test('the last group that names a member tells the level', async () => {
  const app = await loaded();
  app.answer(`accounts/${emma.account}/permissions/`, [
    { profileType: 1, members: [anna.id] },
    { profileType: 2, members: [anna.id] },
  ]);
  await app.fetch(fetchAccountPermissions({ accountId: emma.account }));
  const { accountMembers } = app.select(getAccountMembers());
  expect(accountMembers.find(({ id }) => id === anna.id)).toMatchObject({ name: 'Anna', profileType: 2 });
});

const tom = aUser({ firstName: 'Tom' });
const withTags = (...ids: string[]) => ids.map((id) => ({ id, name: id }));

test.each([
  { asked: 'nothing', groups: {}, found: ['anna', 'bob', 'tom'] },
  { asked: 'empty lists', groups: { or: [['id', []]], and: [['tags', []]] }, found: ['anna', 'bob', 'tom'] },
  { asked: 'one of two tags', groups: { or: [['tags', ['a', 'b']]] }, found: ['anna', 'bob'] },
  { asked: 'both tags', groups: { and: [['tags', ['a', 'b']]] }, found: ['anna'] },
  {
    asked: 'a person or a tag',
    groups: {
      or: [
        ['id', ['tom']],
        ['tags', ['b']],
      ],
    },
    found: ['anna', 'tom'],
  },
  { asked: 'a person with a tag', groups: { or: [['id', ['tom']]], and: [['tags', ['a']]] }, found: [] },
] as const)('a saved filter that asks for $asked finds $found', async ({ groups, found }) => {
  const { app } = await signedIn(world());
  const { collections } = app.store;
  const relatedUser = { id: tom.id, userMember: 'tom' } as never;
  collections.get('members').setEntities([
    { id: 'anna', relatedUser: null, tags: withTags('a', 'b') },
    { id: 'bob', relatedUser: null, tags: withTags('a') },
    { id: 'tom', relatedUser, tags: withTags('a', 'b') },
    { id: 'tom-here', relatedUser, tags: [] },
  ]);
  collections.get('accounts').setEntity({ id: emma.account, membersIds: ['anna', 'bob', 'tom-here'] });
  const value = Object.fromEntries(
    Object.entries(groups).map(([group, conditions]) => [
      group,
      (conditions as readonly (readonly unknown[])[]).map(([field, value]) => ({ field, value })),
    ]),
  );
  const condition = { field: 'members', type: 'relation_multiple', mode: '', value };
  collections.get('taskFilters').setEntity({ id: 'f', filter: { and: [condition] } });
  const { taskFilter } = app.select(selectTaskFilter('f'));
  expect(taskFilter).toMatchObject({ memberIds: found, projectIds: null, projectTaskIds: null });
});

test('a saved filter finds projects by themselves and by their folder, with their tasks', async () => {
  const { store, select } = await loaded();
  store.collections.get('projects').setEntities([
    { id: house.id, ganttTasksIds: ['t1'] },
    { id: garden.id, ganttTasksIds: ['t2', 't3'] },
  ]);
  const or = [
    { field: 'folder_id', value: ['folder'] },
    { field: 'id', value: [house.id] },
  ];
  const filter = { and: [{ field: 'projects', type: 'ids', mode: '', value: { or } }] };
  store.collections.get('taskFilters').setEntities([
    { id: 'mine', projectId: null, folderId: null, filter },
    { id: 'of-house', projectId: house.id, folderId: null, filter: { and: [] } },
  ]);
  store.root.setEntity({ taskFiltersIds: ['mine', 'of-house'] });
  expect(select(selectTaskFilter('mine')).taskFilter).toMatchObject({
    memberIds: null,
    projectIds: [garden.id, house.id],
    projectTaskIds: ['t2', 't3', 't1'],
  });
  const getIds = (place?: object) => select(selectTaskFilters(place)).taskFilters.map(({ id }) => id);
  expect(getIds()).toEqual(['mine', 'of-house']);
  expect(getIds({ projectId: house.id })).toEqual(['of-house']);
  expect(select(selectTaskFilter('unknown')).taskFilter).toBeNull();
});
