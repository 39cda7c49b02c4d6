import { expect, test, vi } from 'vitest';
import type { CustomValue, SpecialField } from '@/data/model/server';
import { eventually } from '@/testing/eventually';
import {
  addOrganisation,
  aMember,
  aProject,
  aTask,
  aUser,
  emma,
  signedIn,
  signIn,
  world,
} from '@/testing/signedIn';
import { openStandIn } from '../exchanges.fixtures';
import { fetchCurrentProject } from '../projects/currentProject.records';
import { setSubscriptions } from './accounts';
import { getCurrentAccount } from './currentAccount.records';
import {
  createMemberOffDay,
  fetchAccountMemberCalendar,
  fetchAccountMembersCalendars,
  getMemberWorkHours,
  removeMemberOffDay,
  updateMemberOffDay,
} from './memberCalendars.records';
import {
  modifyAccountMember,
  modifyMemberCustomValue,
  modifyMemberSubscriptionCustomValue,
  removeAccountMember,
} from './members.records';
import {
  deleteMembership,
  getMemberships,
  patchMembership,
  sendMembershipInvitation,
} from './memberships.records';
import { sendReward } from './rewards.records';
import { fetchSponsorships, sendSponsorshipInvitation } from './sponsorships.records';
import { fetchWorkspace } from './workspace.records';

const tom = aUser({ firstName: 'Tom' });
const tomsRecord = aMember({ name: 'Tom', email: tom.email });
const anna = aMember({ pricing: { cost: 40, revenue: null, fixedCost: 1, fixedRevenue: null } });
const paint = aTask({ members: [tomsRecord] });
const house = aProject({ members: [{ who: tomsRecord, level: 2 }], tasks: [paint] });
const toms = aProject({ owner: tom, members: [{ who: emma, level: 2 }] });

/** Emma with Anna, who has no user account, and Tom, who has accepted her invitation. */
async function team() {
  const { app, service } = await signedIn(
    world({ users: [tom], members: [anna, tomsRecord], projects: [house, toms] }),
  );
  const { result } = await app.modify(sendMembershipInvitation, { memberIds: [tomsRecord.id] });
  const other = await signIn(service, tom);
  await other.modify(patchMembership, { membershipId: result[0]!.id, status: 2 });
  await app.fetch(fetchWorkspace());
  const get = (id: string) => app.store.collections.get('members').getEntity(id)!;
  return { app, service, get };
}

test('an edit writes its own fields alone, and an amount goes out as it was typed', async () => {
  const { app, service, get } = await team();
  const member = get(anna.id);
  await app.modify(modifyAccountMember, { member, name: 'Anna Roth' });
  const sent = vi.spyOn(app.network, 'fetch');
  await app.modify(modifyAccountMember, {
    member,
    job: undefined,
    pricing: { revenue: '12.5', fixedCost: null },
  });
  expect(JSON.parse(sent.mock.lastCall![1]!.body as string)).toEqual({ revenue: '12.5', fixedCost: null });
  const pricing = { cost: 40, revenue: 12.5, fixedCost: null, fixedRevenue: null };
  expect(get(anna.id)).toMatchObject({ name: 'Anna Roth', job: '', pricing });
  expect(service.state.members.get(anna.id)!.pricing).toEqual(pricing);

  const refused = app.modify(modifyAccountMember, { member, email: 'no address' });
  expect(get(anna.id).email).toBe('no address');
  await expect(refused).rejects.toThrow();
  expect(get(anna.id)).toMatchObject({ email: null, name: 'Anna Roth', pricing });
});

test.each<[string, CustomValue['content'], CustomValue['content'], string | null]>([
  ['choices', 'red', 'blue', 'blue'],
  ['date', '2026-03-02', '2026-03-09', '2026-03-09'],
  ['multi', ['red'], ['red', 'blue'], null],
  ['numeric', 3, 0, null],
])(
  'a value of a %s field shows at once as the service will have it',
  async (fieldType, first, content, text) => {
    const { app, service, get } = await team();
    const organisation = addOrganisation(service.state);
    organisation.customFields.push({ id: 'f', fieldType, isVisible: true } as Required<SpecialField>);
    setSubscriptions(app.store, [organisation]);
    const set = async (customValues: CustomValue['content']) => {
      const saved = app.modify(modifyMemberSubscriptionCustomValue, {
        member: anna,
        customField: 'f',
        customValues,
      });
      const shown = get(anna.id).subscriptionCustomValues;
      expect((await saved).result.subscriptionCustomValues).toEqual(shown);
      return shown;
    };
    await set(first);
    expect(await set(content)).toMatchObject([{ content, text }]);
    expect(await set(null)).toEqual([]);
  },
);

test("a value of the account's own field is kept apart from the organisation's, and goes when refused", async () => {
  const { app, service, get } = await team();
  service.state.accounts.get(emma.account)!.customFields.push({ id: 'desk', label: 'Desk', isMember: true });
  const set = (customValues: CustomValue['content']) =>
    app.modify(modifyMemberCustomValue, { member: anna, customField: 'desk', customValues });

  for (const [content, expected] of [
    ['By the window', [{ customField: 'desk', content: 'By the window' }]],
    [null, []],
    ['Upstairs', [{ customField: 'desk', content: 'Upstairs' }]],
  ] as const) {
    const saved = set(content);
    expect(get(anna.id)).toMatchObject({ customValues: expected, subscriptionCustomValues: [] });
    await saved;
    expect(service.state.members.get(anna.id)!.customValues).toEqual(get(anna.id).customValues);
  }
  await expect(set(7)).rejects.toThrow();
  expect(get(anna.id).customValues).toMatchObject([{ content: 'Upstairs' }]);
});

test.each([
  { how: 'at once', isPartedFirst: false },
  { how: 'after the invitation was withdrawn', isPartedFirst: true },
])('a user who is removed $how leaves the projects of this account alone', async ({ isPartedFirst }) => {
  const { app } = await team();
  const { collections } = app.store;
  for (const { id } of [house, toms]) await app.fetch(fetchCurrentProject({ projectId: id }));
  const getMembersIds = ({ id }: { id: string }) =>
    collections
      .get('projects')
      .getEntity(id)!
      .members!.map(({ memberId }) => memberId);
  expect(getMembersIds(house)).toContain(tom.member);
  if (isPartedFirst) await app.modify(deleteMembership, { memberId: tomsRecord.id });
  await app.modify(removeAccountMember, { memberId: tomsRecord.id });
  await eventually(() => {
    expect(getMembersIds(house)).toEqual([emma.member]);
    expect(collections.get('tasks').getEntity(paint.id)!.assignedMembersIds).toEqual([]);
  });
  expect(getMembersIds(toms)).toContain(tom.member);
  expect(app.select(getCurrentAccount()).account!.membersIds).not.toContain(tomsRecord.id);
  expect(app.select(getMemberships()).memberships).toEqual([]);
});

test('the time off of a user is found under both ids, and leaves the worked days as they are', async () => {
  const { app } = await team();
  const owner = {
    accountId: tom.account,
    memberId: tom.member,
    accountMemberId: tomsRecord.id,
    isVirtualMember: false,
  };
  const at = (day: number) => ({ date: `2026-03-0${day}`, offset: 0, unit: 'd' as const });
  const expectOff = (...slots: number[]) => {
    for (const memberId of [tom.member, tomsRecord.id]) {
      const { memberWorkHours } = app.select(getMemberWorkHours({ memberId }));
      expect([2, 3].map((day) => memberWorkHours.getNbOfOffSlots(at(day).date, 'd'))).toEqual(slots);
    }
  };
  const { result } = await app.modify(createMemberOffDay, { ...owner, start: at(2), finish: at(3) });
  expectOff(32, 0);
  await app.modify(updateMemberOffDay, {
    ...owner,
    offDayId: result.id,
    start: at(3),
    finish: at(4),
  });
  expectOff(0, 32);
  await app.fetch(fetchAccountMembersCalendars({ memberIds: [tom.member] }));
  expectOff(0, 32);
  await app.modify(removeMemberOffDay, { ...owner, offDayId: result.id });
  expectOff(0, 0);
});

test('time off that came without a calendar stays when more is added', async () => {
  const { app, get } = await team();
  const at = (day: number) => ({ date: `2026-03-0${day}`, offset: 0, unit: 'd' as const });
  const known = { id: 'known', start: at(2), finish: at(3) };
  const eva = { id: 'eva', relatedUser: { id: 'user', userMember: 'own', offDays: [known] } };
  app.answer('members/', [eva]);
  await app.fetch(fetchWorkspace());
  const added = { id: 'added', start: at(4), finish: at(5) };
  app.answer('timeblocks/', added);
  await app.modify(createMemberOffDay, { memberId: 'own', accountMemberId: 'eva', ...added });
  expect(get('eva').relatedUser).toMatchObject({
    offDays: [known, added],
    workHours: { offDays: [known, added] },
  });
});

test('thanks and recommendations reach the service', async () => {
  const { app, service } = await team();
  await app.modify(sendReward, { userId: tom.id, rewardId: 'thankyou', message: 'Well done' });
  expect(JSON.stringify(service.state.users.get(tom.id)!.buzzes)).toContain('Well done');
  const friend = { email: 'eva@tidewell.example', firstName: 'Eva', lastName: 'Lind' };
  const { result } = await app.modify(sendSponsorshipInvitation, friend);
  for (const answered of [[result], [result], []]) {
    app.answer('me/sponsorships/', answered);
    await app.fetch(fetchSponsorships());
    expect(app.select(getCurrentAccount()).account!.sponsorshipsIds).toEqual(answered.map(({ id }) => id));
  }
});

test("a member's calendar is asked for under the id in the account, and gives the working hours", async () => {
  const { app, sent, answer } = await openStandIn();
  const offDay = {
    id: 'off',
    start: { date: '2024-03-01', offset: 0, unit: 'd' },
    finish: { date: '2024-03-31', offset: 0, unit: 'd' },
  };
  answer({ id: 'm', calendar: { days: [] }, offDays: [offDay] });
  await app.modify(fetchAccountMemberCalendar, { memberId: 'm' });
  expect(app.select(getMemberWorkHours({ memberId: 'm' })).memberWorkHours.offDays).toMatchObject([
    { id: 'off' },
  ]);
  answer({ id: emma.member });
  await app.modify(fetchAccountMemberCalendar, { userMemberId: emma.member });
  expect(sent).toEqual(
    ['m', emma.member].map((id) => `GET accounts/${emma.account}/members/${id}/calendar/`),
  );
});
