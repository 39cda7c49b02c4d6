import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { inviteStatus } from '@/data/model/memberships';
import type * as Server from '@/data/model/server';
import { isInvited, membershipAnswer } from '../answers/accounts';
import { fullName } from '../answers/people';
import { primaryEmail } from '../answers/user';
import { findMember, tie, untie, userOfAddress } from '../changes/accountMembers';
import { sendBuzz } from '../changes/buzzes';
import { isProjectMember } from '../changes/taskMembers';
import { list, needed, oneOf, read, record, text } from '../http/body';
import { forbidden, found, notFound, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { sendLink } from '../mails';
import { addMember } from '../make';
import { instant, type Member, type Membership, newId, type Project, type State, type User } from '../state';

const { pending, accepted, rejected } = inviteStatus;

const checkOwnAddress = (user: User) => {
  if (!primaryEmail(user).verified) throw forbidden(texts.unverifiedEmail);
};

const invite = (ask: Signed, member: Member, email: string): Membership => {
  const { state, user } = ask;
  const known = [...state.memberships.values()].find(({ invited }) => invited === member.id);
  const membership: Membership = known ?? {
    id: newId(state, 'membership'),
    fromUser: user.id,
    invited: member.id,
    inviter: null,
    status: pending,
    lastModified: '',
  };
  membership.lastModified = instant(state);
  state.memberships.set(membership.id, membership);
  if (membership.status === accepted) return membership;
  membership.status = pending;
  const invited = userOfAddress(state, email);
  if (invited) {
    tie(state, member, invited);
    sendBuzz(state, [invited.id], { buzzType: BUZZ_TYPE_CODE.RECEIVED_MEMBERSHIP, fromUser: user.id });
  }
  sendLink(ask, { kind: 'invitation', user: user.id, email });
  return membership;
};

/** An invitation that the user has sent or received. */
const ownMembership = ({ state, user, path }: Signed<'membership'>): Membership => {
  const membership = found(state.memberships.get(path.membership));
  if (membership.fromUser !== user.id && !isInvited(state, user, membership)) throw notFound();
  return membership;
};

/** The user's member for another user, with whom an invitation ties them. */
const memberFor = (state: State, user: User, other: User): Member => {
  const account = state.accounts.get(user.account)!;
  const email = primaryEmail(other).email;
  const known =
    findMember(state, account, other.member) ??
    account.members.map((id) => state.members.get(id)!).find((member) => member.email === email) ??
    addMember(state, account, { name: fullName(other), email });
  tie(state, known, other);
  return known;
};

/** Another user who works on one of the user's projects, whoever has brought them in. */
const findColleague = (state: State, user: User, id: Server.Id): Member | undefined => {
  const isShared = (project: Project) => [id, user.member].every((one) => isProjectMember(project, one));
  const person = state.members.get(id);
  return person?.user && [...state.projects.values()].some(isShared) ? person : undefined;
};

export const invitationRequests = [
  signed('GET me/memberships/', (ask) => {
    const { state, user } = ask;
    const memberships = [...state.memberships.values()]
      .filter((membership) => membership.fromUser === user.id || isInvited(state, user, membership))
      .sort((one, other) => other.lastModified.localeCompare(one.lastModified));
    return { result: memberships.map((membership) => membershipAnswer(ask, membership)) };
  }),

  signed('POST me/memberships/', (ask) => {
    const { state, user, body } = ask;
    checkOwnAddress(user);
    const account = state.accounts.get(user.account)!;
    const chosen = list(record({ member: text }))(body, 'the body').map((given) => {
      const id = needed(given.member, 'member');
      const member = found(findMember(state, account, id) ?? findColleague(state, user, id));
      if (member.id === user.member) throw wrong(texts.oneself);
      const related = state.users.get(member.user ?? '');
      const email = related ? primaryEmail(related).email : member.email;
      if (!email) throw wrong(texts.withoutEmail);
      return { member, related, email };
    });
    if (chosen.length === 0) throw wrong(texts.nobodyInvited);
    const memberships = chosen.map(({ member, related, email }) =>
      invite(ask, related ? memberFor(state, user, related) : member, email),
    );
    return { result: memberships.map((membership) => membershipAnswer(ask, membership)) };
  }),

  signed('PATCH me/memberships/:membership/', (ask) => {
    const { state, user, body } = ask;
    const membership = ownMembership(ask);
    const status = needed(read(body, { status: oneOf(accepted, rejected) }).status, 'status');
    if (!isInvited(state, user, membership)) throw forbidden();
    checkOwnAddress(user);
    if (membership.status !== pending) throw wrong(texts.answeredBefore);

    Object.assign(membership, { status, lastModified: instant(state) });
    if (status === accepted) {
      membership.inviter = memberFor(state, user, state.users.get(membership.fromUser)!).id;
    }
    const { ACCEPTED_MEMBERSHIP, REFUSED_MEMBERSHIP } = BUZZ_TYPE_CODE;
    sendBuzz(state, [membership.fromUser], {
      buzzType: status === accepted ? ACCEPTED_MEMBERSHIP : REFUSED_MEMBERSHIP,
      fromUser: user.id,
    });
    return { result: membershipAnswer(ask, membership) };
  }),

  signed('DELETE me/memberships/:membership/', (ask) => {
    const { state, user } = ask;
    const membership = ownMembership(ask);
    const members = [membership.invited, membership.inviter].flatMap(
      (id) => state.members.get(id ?? '') ?? [],
    );
    if (membership.status === pending) {
      const others: Server.Id[] = members.flatMap((member) => member.user ?? []);
      sendBuzz(state, others, { buzzType: BUZZ_TYPE_CODE.CANCELLED_MEMBERSHIP, fromUser: user.id });
    }
    state.memberships.delete(membership.id);
    for (const member of members) untie(state, member);
    return undefined;
  }),
];
