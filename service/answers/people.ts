import type * as Server from '@/data/model/server';
import { badgesOf } from '../badges';
import type { Language } from '../http/texts';
import type { Member, State, User } from '../state';
import { primaryEmail } from './user';

/** Whom an answer is for, and in which language. */
export interface Reader {
  state: State;
  user: User;
  language: Language;
}

export const fullName = (user: User) => `${user.firstName} ${user.lastName}`.trim();

/** One's record in the own account stands for a user everywhere; somebody without a user account has one record. */
export const effectiveId = (state: State, member: Member): Server.Id =>
  member.user === null ? member.id : state.users.get(member.user)!.member;

const isOwnRecord = (state: State, member: Member) =>
  member.user !== null && state.users.get(member.user)!.member === member.id;

export const nameOf = (state: State, member: Member): string =>
  isOwnRecord(state, member) ? fullName(state.users.get(member.user!)!) : member.name;

export const personAnswer = (user: User): Server.Person => ({
  id: user.id,
  firstName: user.firstName,
  lastName: user.lastName,
  email: primaryEmail(user).email,
  accountId: user.account,
  avatarUrl: user.profile.avatarUrl,
});

export const person = (state: State, id: Server.Id | null): Server.Person | null => {
  const user = id === null ? undefined : state.users.get(id);
  return user ? personAnswer(user) : null;
};

export const relatedUser = (user: User): Server.RelatedUser => ({
  id: user.id,
  name: fullName(user),
  firstName: user.firstName,
  lastName: user.lastName,
  email: primaryEmail(user).email,
  account: user.account,
  userMember: user.member,
});

const coreAnswer = (state: State, member: Member): Server.MemberCore => {
  const user = member.user === null ? undefined : state.users.get(member.user);
  return {
    id: member.id,
    account: member.account,
    name: nameOf(state, member),
    email: user?.member === member.id ? primaryEmail(user).email : member.email,
    avatarUrl: user ? user.profile.avatarUrl : member.avatarUrl,
    relatedUser: user ? relatedUser(user) : null,
  };
};

export const memberAnswer = ({ state, language }: Reader, member: Member): Server.Member => {
  const account = state.accounts.get(member.account)!;
  const user = member.user === null ? undefined : state.users.get(member.user);
  // A user's time is one, whichever account asks for it.
  const { calendar, offDays } = user ? state.members.get(user.member)! : member;
  const core = coreAnswer(state, member);
  const invitation = [...state.memberships.values()].find(
    ({ invited, inviter }) => invited === member.id || inviter === member.id,
  );
  return {
    ...core,
    relatedUser: core.relatedUser && { ...core.relatedUser, calendar, offDays },
    description: member.description,
    phoneNumber: member.phoneNumber,
    company: member.company,
    job: member.job,
    homeTown: member.homeTown,
    industry: member.industry,
    inviteStatus: invitation?.status ?? null,
    tags: account.tags.filter((tag) => member.tags.includes(tag.id)),
    badges: user ? badgesOf(user, language) : [],
    pricing: member.pricing,
    customValues: member.customValues,
    subscriptionCustomValues: member.subscriptionCustomValues,
    calendar,
    offDays,
  };
};

/** Somebody as a project knows them. */
export const projectMemberAnswer = (
  state: State,
  { id, level, assignedByDefault }: { id: Server.Id; level: Server.Level; assignedByDefault?: boolean },
): Server.ProjectMember => ({
  ...coreAnswer(state, state.members.get(id)!),
  profileType: level,
  ...(assignedByDefault !== undefined && { assignedByDefault }),
});
