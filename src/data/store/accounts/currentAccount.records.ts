import * as accountSettingsApi from '@/data/api/accountSettings';
import { fetcher, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model';
import type { Id, Level } from '@/data/model/server';
import { memoized } from '../memoized';
import { setAccountPermissions } from './accounts';
import { getUserAccount, getUserId } from './currentUser';
import { getExtendedMember } from './extendedMember';

interface OfAccount {
  store: Store;
  /** The current account without one. */
  param: Id | undefined;
}

const getAccount = ({ store, param }: OfAccount) =>
  param ? store.collections.get('accounts').getEntity(param) : getUserAccount(store);

const getMembers = (context: OfAccount) =>
  context.store.collections.get('members').getEntities(getAccount(context)?.membersIds);

const getProjectsOf = ({ root, collections }: Store, userMemberId: Id) =>
  collections
    .get('projects')
    .getEntities(root.getEntity().projectsIds)
    .filter(({ members }) => members?.some(({ memberId }) => memberId === userMemberId));

export const getCurrentAccount = selector((context: OfAccount) => ({
  account: getAccount(context),
  accountMembers: getMembers(context).map((member) => getExtendedMember(context.store, member)),
  userId: getUserId(context.store),
}));

/** The user's own record in the current account. */
export const getOwnMember = selector(({ store }) => ({
  ownMember: getMembers({ store, param: undefined }).find(
    ({ relatedUser }) => relatedUser && relatedUser.id === getUserId(store),
  ),
}));

export const getNbOfAccountMemberMemoized = memoized((context: OfAccount) => ({
  nbOfAccountMembers: getAccount(context)?.membersIds?.length ?? 0,
}));

export const getTags = selector(({ store }) => ({
  tags: store.collections.get('tags').getEntities(getUserAccount(store)?.tagsIds),
}));

/** Another member than the user's own one, with the projects that both of them see. */
export const getCurrentMember = selector(({ store, param: memberId }: { store: Store; param: Id }) => {
  const member = store.collections.get('members').getEntity(memberId);
  const isOther =
    !!member &&
    getUserAccount(store)?.membersIds?.includes(memberId) &&
    member.relatedUser !== undefined &&
    member.relatedUser?.id !== getUserId(store);
  return {
    member: isOther ? getExtendedMember(store, member) : undefined,
    memberProjects: member ? getProjectsOf(store, getUserMemberIdIfExisting(member)) : [],
  };
});

export const getAccountMembersIds = selector((context: OfAccount) => {
  const members = getMembers(context);
  return {
    virtualMemberIds: members.filter(({ relatedUser }) => !relatedUser).map(({ id }) => id),
    realMemberUserIds: members.flatMap(({ relatedUser }) => relatedUser?.id ?? []),
  };
});

/** The members that the account gives rights to, each with the level of the last group that names it. */
export const getAccountMembers = selector((context: OfAccount) => {
  const account = getAccount(context);
  const members = context.store.collections.get('members');
  const levels = new Map(account?.permissions?.map(({ memberId, profileType }) => [memberId, profileType]));
  return {
    accountMembers: (account?.memberIds ?? []).map((id): Partial<Member> & { profileType?: Level | null } => {
      const member = members.getEntity(id);
      return member ? { ...member, profileType: levels.get(id) } : { profileType: null };
    }),
  };
});

export const getMemberProjects = selector(({ store, param }: { store: Store; param: Id }) => ({
  memberProjects: getProjectsOf(store, param),
  userId: getUserId(store),
}));

export const getMemberProjectPermission = selector(
  ({ store, param }: { store: Store; param: { projectId: Id; memberId: Id } }) => ({
    projectPermissionId: store.collections
      .get('projects')
      .getEntity(param.projectId)
      ?.members?.findLast(({ memberId }) => memberId === param.memberId)?.permissionId,
  }),
);

export const fetchAccountPermissions = fetcher({
  requestName: 'fetchAccountPermissions',
  fetch: ({ clients, param }: RequestContext<{ accountId: Id }>) =>
    accountSettingsApi.accountPermissions.list(clients.restClient, param.accountId),
  onSuccess: ({ store, param, response }) => setAccountPermissions(store, param.accountId, response.result),
});
