import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model';
import type { Id } from '@/data/model/server';
import { derived } from '../derived';
import { idsOf } from '../idLists';
import { getUserAccount, getUserId } from './currentUser';

export interface KnownMember extends Member {
  isUser: boolean;
  isAccountMember: boolean;
}

export const getAccountMembers = (store: Store) =>
  store.collections.get('members').getEntities(getUserAccount(store)?.membersIds);

const withFlags = derived(
  (member: Member, flags: Pick<KnownMember, 'isUser' | 'isAccountMember'>): KnownMember => ({
    ...member,
    ...flags,
  }),
);

/** Projects and tasks have records of their own for people. Shows each person as the current account knows them. */
export function asAccountMembers(store: Store) {
  const userId = getUserId(store);
  const byPerson = new Map(
    getAccountMembers(store).map((member) => [getUserMemberIdIfExisting(member), member]),
  );
  return (member: Member) => {
    const accountMember = byPerson.get(getUserMemberIdIfExisting(member));
    return withFlags(accountMember ?? member, {
      isUser: !!member.relatedUser && member.relatedUser.id === userId,
      isAccountMember: !!accountMember,
    });
  };
}

/** The tags that other accounts have given mean nothing here. */
export const getTagsIds = ({ isAccountMember, tags }: KnownMember) => (isAccountMember ? idsOf(tags) : []);

/** The projects that a change of these members reaches. Users stay as they are in the projects of other accounts. */
export function getMembersProjectIds({ collections }: Store, memberIds: readonly Id[]) {
  const people = collections.get('members').getEntities(memberIds);
  return collections
    .get('projects')
    .getAllEntities()
    .filter(({ account, members }) =>
      people.some(
        (person) =>
          (!person.relatedUser || person.account === account) &&
          members?.some(
            ({ memberId }) => memberId === person.id || memberId === getUserMemberIdIfExisting(person),
          ),
      ),
    )
    .map(({ id }) => id);
}
