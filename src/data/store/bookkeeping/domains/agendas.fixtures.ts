import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { emma } from '@/testing/signedIn';
import {
  createAccountOffDay,
  removeAccountOffDay,
  updateAccountCalendarWeekDay,
} from '../../accounts/accountCalendar.records';
import { getAccountMembers } from '../../accounts/accountMembers';
import { fetchAccountMemberTimelogs } from '../../accounts/agenda.records';
import { getUserAccount } from '../../accounts/currentUser';
import {
  createMemberOffDay,
  fetchAccountMembersCalendars,
  getMemberWorkHours,
  removeMemberOffDay,
  updateMemberCalendarWeekDay,
  updateMemberOffDay,
} from '../../accounts/memberCalendars.records';
import { fetchUser } from '../../accounts/user.records';
import {
  createUserOffDay,
  removeUserOffDay,
  updateUserCalendarWeekDay,
  updateUserOffDay,
} from '../../accounts/userCalendar.records';
import type { Domain } from '../histories.fixtures';
import type { Choose, User } from '../user.fixtures';

const days = ['2024-03-04', '2024-03-05', '2024-03-06', '2024-03-07'];
const daysOff = (first: number) => ({
  start: { date: days[first]!, offset: 0, unit: 'd' as const },
  finish: { date: days[first + 1]!, offset: 0, unit: 'd' as const },
  description: '',
});
const chooseDaysOff = (choose: Choose) => daysOff(choose([0, 1, 2]));
const chooseWeekDay = (choose: Choose) => ({
  weekday: choose([0, 6] as const),
  newTimeblocks: choose([[], [{ offset: 36, length: 16 }], [{ offset: 40, length: 24 }]]),
});

const ofMember = (id: Id) => ({ memberId: id, accountMemberId: id, isVirtualMember: id !== emma.member });
const chooseMember = ({ store, choose }: User) => ofMember(choose(getAccountMembers(store)).id);
const chooseOffDay = ({ store, choose }: User) => {
  const { id, offDaysIds } = choose(getAccountMembers(store).filter(({ offDaysIds }) => offDaysIds?.length));
  return { ...ofMember(id), offDayId: choose(offDaysIds) };
};
const chooseOwnOffDay = ({ store, choose }: User) => ({
  offDayId: choose(store.root.getEntity().offDaysIds),
});

function pictureHours(store: Store, memberId: Id) {
  const { days, offDays } = getMemberWorkHours.select({ store, param: { memberId } }).memberWorkHours;
  return { memberId, days, offDays: offDays.toSorted((one, other) => one.id.localeCompare(other.id)) };
}

export const agendas: Domain = {
  furnish: async (app, { anna }) => {
    await app.modify(createUserOffDay, daysOff(0));
    await app.modify(createMemberOffDay, { ...ofMember(anna.id), ...daysOff(1) });
    await app.modify(createAccountOffDay, { date: days[0]! });
  },
  load: async (app) => {
    const march = { start: '2024-02-25', finish: '2024-04-06', queryView: 'agenda' };
    const memberIds = getAccountMembers(app.store).map(({ id }) => id);
    await Promise.all([
      app.fetch(fetchUser()),
      app.fetch(fetchAccountMembersCalendars({ memberIds })),
      app.modify(fetchAccountMemberTimelogs, { memberId: emma.member, ...march }),
    ]);
  },
  picture: (store) => ({
    account: [getUserAccount(store)?.calendar?.days, getUserAccount(store)?.offDays?.toSorted()],
    hours: getAccountMembers(store).map(({ id }) => pictureHours(store, id)),
  }),
  changes: {
    ownWeekDay: ({ modify, choose }) => modify(updateUserCalendarWeekDay, chooseWeekDay(choose)),
    addOwnOffDay: ({ modify, choose }) => modify(createUserOffDay, chooseDaysOff(choose)),
    moveOwnOffDay: (user) =>
      user.modify(updateUserOffDay, { ...chooseOwnOffDay(user), ...chooseDaysOff(user.choose) }),
    removeOwnOffDay: (user) => user.modify(removeUserOffDay, chooseOwnOffDay(user)),
    memberWeekDay: (user) =>
      user.modify(updateMemberCalendarWeekDay, {
        memberId: chooseMember(user).memberId,
        ...chooseWeekDay(user.choose),
      }),
    addOffDay: (user) =>
      user.modify(createMemberOffDay, { ...chooseMember(user), ...chooseDaysOff(user.choose) }),
    moveOffDay: (user) =>
      user.modify(updateMemberOffDay, { ...chooseOffDay(user), ...chooseDaysOff(user.choose) }),
    removeOffDay: (user) => user.modify(removeMemberOffDay, chooseOffDay(user)),
    accountWeekDay: ({ modify, choose }) => modify(updateAccountCalendarWeekDay, chooseWeekDay(choose)),
    addAccountOffDay: ({ modify, choose }) => modify(createAccountOffDay, { date: choose(days) }),
    removeAccountOffDay: ({ store, modify, choose }) =>
      modify(removeAccountOffDay, { date: choose(getUserAccount(store)?.offDays) }),
  },
};
