import { inviteStatus } from '@/data/model/memberships';
import type * as Server from '@/data/model/server';
import type { Account, Member, Membership, State, User } from '../state';
import { memberAnswer, personAnswer, type Reader } from './people';

const levels = [4, 2, 1, 0] as const;

export const unseenBuzzCount = (user: User) => user.buzzes.filter((buzz) => !buzz.seen).length;

/** An invitation as both sides see it: each with the own record of the other person. */
export const isInvited = (state: State, user: User, { invited }: Membership) =>
  state.members.get(invited)?.user === user.id;

export const pendingMembershipsCount = (state: State, user: User) =>
  [...state.memberships.values()].filter(
    (membership) => membership.status === inviteStatus.pending && isInvited(state, user, membership),
  ).length;

export const membershipAnswer = (reader: Reader, membership: Membership): Server.Membership => {
  const { state, user } = reader;
  const { id, fromUser, invited, inviter, status, lastModified } = membership;
  const other = state.members.get(invited)!;
  const own = fromUser === user.id ? other : inviter === null ? undefined : state.members.get(inviter);
  return {
    id,
    fromUser: personAnswer(state.users.get(fromUser)!),
    toUser: other.user === null ? null : personAnswer(state.users.get(other.user)!),
    member: own ? memberAnswer(reader, own) : null,
    status,
    lastModified,
  };
};

/** The accounts of a user: the own one, then those that the user was invited to and said yes. */
export const accountsOf = (state: State, user: User): Account[] => {
  const accepted = [...state.memberships.values()]
    .filter(({ status }) => status === inviteStatus.accepted)
    .flatMap(({ invited, inviter }) => [state.members.get(invited), state.members.get(inviter ?? '')])
    .filter((member): member is Member => member?.user === user.id);
  return [...new Set([user.account, ...accepted.map((member) => member.account)])].map(
    (id) => state.accounts.get(id)!,
  );
};

export const accountAnswer = ({ state, user }: Reader, account: Account): Server.Account => {
  const members = account.members.map((id) => state.members.get(id)!);
  return {
    id: account.id,
    name: account.name,
    createdById: account.owner,
    profileType: members.find((member) => member.user === user.id)?.level ?? 0,
    calendar: account.calendar,
    offDays: account.offDays,
    settings: account.settings,
    tags: account.tags,
    customFields: account.customFields,
    permissions: levels.map((level) => ({
      profileType: level,
      members: members.filter((member) => member.level === level).map(({ id }) => id),
    })),
    unseenBuzzCount: unseenBuzzCount(user),
    pendingMembershipsCount: pendingMembershipsCount(state, user),
  };
};
