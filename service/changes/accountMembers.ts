import { MEMBER_NAME_LENGTH } from '@/data/model/members';
import type * as Server from '@/data/model/server';
import { effectiveId } from '../answers/people';
import { primaryEmail } from '../answers/user';
import { name } from '../http/body';
import { wrong } from '../http/refusals';
import { texts } from '../http/texts';
import { addMember } from '../make';
import type { Account, Member, State, User } from '../state';
import { takeOut } from './items';
import { leave, rename } from './projectMembers';

export const memberName = name(MEMBER_NAME_LENGTH);

const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);
const isSame = (one: string, other: string | null) => one.toLowerCase() === other?.toLowerCase();

export const userOfAddress = (state: State, email: string): User | undefined =>
  [...state.users.values()].find((user) => isSame(email, primaryEmail(user).email));

export const checkEmail = (email: string) => {
  if (!isEmail(email)) throw wrong(texts.malformedEmail);
};

/** No two members of an account share an address. */
export const checkMemberEmail = (state: State, account: Account, email: string, own?: Member) => {
  checkEmail(email);
  const isTaken = account.members.some((id) => {
    const member = state.members.get(id)!;
    const user = state.users.get(member.user ?? '');
    return (
      member !== own && (isSame(email, member.email) || (user && isSame(email, primaryEmail(user).email)))
    );
  });
  if (isTaken) throw wrong(texts.knownEmail);
};

/** A new member who has no user account until invited. */
export const createMember = (
  state: State,
  user: User,
  given: Partial<Pick<Member, 'email' | 'description' | 'tags'>> & { name: string },
): Member => addMember(state, state.accounts.get(user.account)!, given);

/** Those that an account can take somebody out of. */
const projectsOf = (state: State, { account, user }: Member) =>
  [...state.projects.values()].filter((project) => user === null || project.account === account);

/** From now on the user account behind an address stands for the member, also in the account's projects. */
export const tie = (state: State, member: Member, user: User) => {
  if (member.user !== null) return;
  member.user = user.id;
  rename(state, state.projects.values(), member.id, user.member);
};

/** The member stays, without the user account. */
export const untie = (state: State, member: Member) => {
  const user = state.users.get(member.user ?? '');
  if (!user || user.member === member.id) return;
  const projects = projectsOf(state, member);
  member.user = null;
  rename(state, projects, user.member, member.id);
};

/** Takes somebody out of an account, its projects and their tasks. */
export const removeMember = (state: State, member: Member) => {
  const person = effectiveId(state, member);
  for (const project of projectsOf(state, member)) {
    if (project.members.some(({ id }) => id === person)) leave(state, project, person);
  }
  for (const [id, { invited, inviter }] of state.memberships) {
    if (invited === member.id || inviter === member.id) state.memberships.delete(id);
  }
  takeOut(state.accounts.get(member.account)!.members, member.id);
  state.members.delete(member.id);
};

/** An account's own record of somebody, whichever id of that person is given. */
export const findMember = (state: State, account: Account, id: Server.Id): Member | undefined => {
  const person = state.members.get(id);
  const records = account.members.map((member) => state.members.get(member)!);
  return records.find((record) => record === person || (person?.user && record.user === person.user));
};
