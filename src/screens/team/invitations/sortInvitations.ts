import { selector } from '@/data/manager/records';
import { inviteStatus, type Member, type Membership } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getAccountMembers } from '@/data/store/accounts/accountMembers';
import { getUserAccount, getUserId } from '@/data/store/accounts/currentUser';
import { getMemberships } from '@/data/store/accounts/memberships.records';
import { alphabet, byName } from '@/i18n/alphabet';

export function sortInvitations(
  memberships: readonly Membership[],
  members: readonly Member[],
  userId: Id | null,
) {
  const sentWith = (status: Membership['status']) => {
    const sent = memberships.filter((one) => one.status === status && one.fromUser.id === userId);
    return members
      .flatMap((member) => {
        const membership = sent.find((one) => one.member === member.id);
        return membership ? { member, membership } : [];
      })
      .sort((one, other) => byName(one.member, other.member));
  };
  return {
    received: memberships
      .filter(({ status, fromUser }) => status === inviteStatus.pending && fromUser.id !== userId)
      .sort((one, other) => alphabet.compare(one.fromUser.firstName, other.fromUser.firstName)),
    sent: sentWith(inviteStatus.pending),
    rejected: sentWith(inviteStatus.rejected),
  };
}

export const getInvitations = selector(({ store }) => {
  const { memberships } = getMemberships.select({ store, param: undefined });
  return {
    ...sortInvitations(memberships, getAccountMembers(store), getUserId(store)),
    areKnown: getUserAccount(store)?.membershipsIds !== undefined,
  };
});
