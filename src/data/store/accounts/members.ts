import type { Store } from '@/data/manager/storeTypes';
import type { EntityWrite } from '@/data/model';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';
import { takePersonalCalendar } from './personalCalendar';

type MemberWrite = EntityWrite<'members'>;

export function setMember(store: Store, member: MemberWrite) {
  const members = store.collections.get('members');
  const { relatedUser } = member;
  const knownUser = members.getEntity(member.id)?.relatedUser;
  members.setEntity({
    ...member,
    ...takePersonalCalendar(store, member),
    ...(relatedUser && {
      relatedUser: {
        ...(knownUser?.id === relatedUser.id && knownUser),
        ...relatedUser,
        ...takePersonalCalendar(store, relatedUser),
      },
    }),
  });
}

/** Changes fields of a member that is stored. */
export function updateAccountMember(store: Store, member: MemberWrite) {
  if (store.collections.get('members').includes(member.id)) setMember(store, member);
}

export function addNewAccountMember(store: Store, accountId: Id, member: MemberWrite) {
  setMember(store, member);
  store.collections.get('accounts').updateEntityArray(accountId, 'membersIds', [member.id]);
}

/** Stores the whole list of an account's members. */
export function setAccountMembers(store: Store, accountId: Id, members: readonly MemberWrite[]) {
  for (const member of members) setMember(store, member);
  store.collections.get('accounts').setEntity({ id: accountId, membersIds: idsOf(members) });
}
