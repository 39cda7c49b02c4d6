import { expect, test } from 'vitest';
import { aMember, emma, signedIn, world } from '@/testing/signedIn';
import { aFile, checkExchange, type Exchange, modifying, openStandIn } from '../exchanges.fixtures';
import {
  applyAccountCalendarToAllProjects,
  applyOffDayToAllProjects,
  createAccountOffDay,
} from './accountCalendar.records';
import {
  addPermissionToMember,
  createCustomField,
  deleteCustomField,
  importPlanner,
  importProjects,
  removePermissionFromMember,
  updateCustomField,
  updateDefaultProjectSettings,
} from './accountSettings.records';
import { getCurrentAccount } from './currentAccount.records';
import {
  addMemberBuzzSetting,
  addMultiMemberBuzzSetting,
  applyBuzzSettingOnAllProjects,
  deleteMemberBuzzSetting,
  deleteMultiMemberBuzzSetting,
  fetchMemberBuzzSettings,
  updateMemberBuzzSettingOnlyAssignedTask,
  updateMultiMemberBuzzSettingOnlyAssignedTask,
} from './memberBuzzSettings.records';
import {
  createTaskFilter,
  deleteTaskFilter,
  modifyTaskFilter,
  selectTaskFilters,
} from './taskFilters.records';
import { fetchWorkspace } from './workspace.records';

const anna = aMember();
const { account: accountId } = emma;

async function open() {
  const { app } = await signedIn(world({ members: [anna] }));
  await app.fetch(fetchWorkspace());
  const answer = (path: string, result: unknown = null) =>
    app.answer(`accounts/${accountId}/${path}`, result);
  return { app, answer, account: () => app.select(getCurrentAccount()).account! };
}

test('a setting shows at once and goes when it is refused', async () => {
  const { app, account } = await open();
  const before = account().settings!.assignTaskCreator;
  const refused = app.modify(updateDefaultProjectSettings, { assignTaskCreator: !before });
  expect(account().settings).toEqual({ assignTaskCreator: !before });
  await expect(refused).rejects.toThrow();
  expect(account().settings).toEqual({ assignTaskCreator: before });
});

test('an off day goes to the account that was named', async () => {
  const { app, account } = await open();
  const accounts = app.store.collections.get('accounts');
  accounts.setEntity({ id: 'other' });
  app.answer('accounts/other/offdays/', null);
  await app.modify(createAccountOffDay, { accountId: 'other', date: '2026-05-01' });
  expect([account().offDays, accounts.getEntity('other')!.offDays]).toEqual([[], ['2026-05-01']]);
});

test('a field that was edited comes last', async () => {
  const { app, answer, account } = await open();
  for (const id of ['a', 'b', 'c']) {
    answer('custom-fields/', { id, label: id });
    await app.modify(createCustomField, { label: id });
  }
  answer('custom-fields/a/', { id: 'a', label: 'Room' });
  await app.modify(updateCustomField, { customFieldId: 'a', label: 'Room' });
  answer('custom-fields/b/');
  await app.modify(deleteCustomField, { customFieldId: 'b' });
  expect(account().membersCustomFields!.map(({ label }) => label)).toEqual(['c', 'Room']);
});

test('a member is in one group at most', async () => {
  const { app, answer, account } = await open();
  const getLevels = () =>
    account()
      .permissions!.filter(({ memberId }) => memberId === anna.id)
      .map(({ profileType }) => profileType);
  for (const profileType of [2, 0] as const) {
    answer(`permissions/${profileType}/members/`, anna);
    await app.modify(addPermissionToMember, { accountId, profileType, member: anna.id });
    expect(getLevels()).toEqual([profileType]);
  }
  answer(`permissions/0/members/${anna.id}/`);
  await app.modify(removePermissionFromMember, { accountId, profileType: 0, memberId: anna.id });
  expect(getLevels()).toEqual([]);
});

test('task filters are saved, changed and deleted', async () => {
  const { app, answer } = await open();
  for (const id of ['a', 'b']) {
    answer('task-filters/', { id, name: id });
    await app.modify(createTaskFilter, { name: id });
  }
  answer('task-filters/b/', { id: 'b', name: 'Mine' });
  await app.modify(modifyTaskFilter, { filterId: 'b', name: 'Mine' });
  answer('task-filters/a/');
  await app.modify(deleteTaskFilter, { filterId: 'a' });
  expect(app.select(selectTaskFilters()).taskFilters).toMatchObject([{ name: 'Mine' }]);
});

test('the buzz settings of a member follow what the service answers', async () => {
  const { app, answer, account } = await open();
  const ofAnna = { accountId, memberId: anna.id };
  const path = `members/${anna.id}/buzz-settings/`;
  const setting = (id: string, onlyTaskAssigned = false) => ({ id, buzzType: 'tc', onlyTaskAssigned });
  answer(path, [setting('a'), setting('b')]);
  await app.fetch(fetchMemberBuzzSettings(ofAnna));
  answer(path, [setting('c'), setting('d')]);
  await app.modify(addMultiMemberBuzzSetting, { ...ofAnna, buzzsTypes: [] });
  answer(path, [setting('a', true)]);
  await app.modify(updateMultiMemberBuzzSettingOnlyAssignedTask, {
    ...ofAnna,
    buzzs: [setting('a', true), setting('d', true)],
  });
  answer(`${path}?ids=b,c`);
  await app.modify(deleteMultiMemberBuzzSetting, { ...ofAnna, buzzsIds: ['b', 'c'] });
  const unchanged = { ...ofAnna, buzzId: 'a', onlyTaskAssigned: true };
  await expect(app.modify(updateMemberBuzzSettingOnlyAssignedTask, unchanged)).rejects.toThrow();
  expect(account().buzzSettings).toEqual([setting('a', true), setting('d')]);
});

test.each([
  ['calendar/apply_to_all_projects', modifying(applyAccountCalendarToAllProjects, undefined)],
  ['apply_offday_to_all_projects', modifying(applyOffDayToAllProjects, { date: '2024-03-01' })],
  [
    'members/m/buzz-settings/apply-projects',
    modifying(applyBuzzSettingOnAllProjects, { accountId: emma.account, memberId: 'm' }),
  ],
])('after %s the project in sight is asked for again', async (path, run) => {
  const { app, sent } = await openStandIn();
  await run(app);
  expect(sent[0]).toBe(`POST accounts/${emma.account}/${path}/`);
  await expect.poll(() => sent).toContain('GET projects/p/');
});

test('single buzz settings come and go', async () => {
  const { app, collections, answer } = await openStandIn();
  const ofAnna = { accountId: emma.account, memberId: 'm' };
  for (const id of ['a', 'b']) {
    answer({ id });
    await app.modify(addMemberBuzzSetting, { ...ofAnna, buzzType: id });
  }
  await app.modify(deleteMemberBuzzSetting, { ...ofAnna, buzzId: 'a' });
  expect(collections.get('accounts').getEntity(emma.account)?.buzzSettings).toEqual([{ id: 'b' }]);
});

// biome-ignore format: a table
test.each<Exchange>([
  [`POST accounts/${emma.account}/projects/import/`, modifying(importProjects, { file: aFile })],
  [`POST accounts/${emma.account}/projects/import-planner/`, modifying(importPlanner, { file: aFile, checkMembers: true, profileType: 2 })],
])('%s is sent, and its answer taken', checkExchange);
