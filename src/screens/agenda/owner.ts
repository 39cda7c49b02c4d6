import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Id } from '@/data/model/server';
import { getAccountMembers } from '@/data/store/accounts/accountMembers';
import { getUserId } from '@/data/store/accounts/currentUser';

/** Whose agenda it is. */
export interface Owner {
  isUser: boolean;
  /** In the current account. */
  accountMemberId: Id;
  /** As projects, tasks and timelogs know the person. */
  memberId: Id;
  /** Where the time off is kept: in the own account of a user, else in the current one. */
  keeper: { accountId?: Id; isVirtualMember: boolean };
}

/** The user, unless a member is named. */
export const getOwner = selector(({ store, param }: { store: Store; param: { memberId?: Id } }) => {
  const userId = getUserId(store);
  const member = getAccountMembers(store).find(({ id, relatedUser }) =>
    param.memberId ? id === param.memberId : relatedUser?.id === userId,
  );
  const owner: Owner | undefined = member && {
    isUser: !param.memberId,
    accountMemberId: member.id,
    memberId: getUserMemberIdIfExisting(member),
    keeper: member.relatedUser
      ? { accountId: member.relatedUser.account, isVirtualMember: false }
      : { isVirtualMember: true },
  };
  return { member, owner };
});
