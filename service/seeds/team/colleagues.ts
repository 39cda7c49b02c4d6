/*
 * Puts the people around Emma into the state: memberships between users, guests, tags, hourly
 * costs and absences. `addColleagues` first makes the members that come from invitations and
 * guests, then reads the member list of Emma's account once and looks up the people for tags and
 * prices in it, so the additions have to come first. `addAbsences` goes another way: it writes to
 * each user's own member, not to the records that others keep of them. Both need the users and
 * their accounts to exist.
 */
import { inviteStatus } from '@/data/model/memberships';
import type * as Server from '@/data/model/server';
import { ownRecordOf } from '../../answers/people';
import { aCalendar, addMember } from '../../make';
import { type Member, newId, type State, type User } from '../../state';
import { daysOf } from '../days';
import type { Users } from '../users';

type Name = keyof Users;

const { pending, accepted, rejected } = inviteStatus;

/** A user's record of another one, with the invitation. Once it is accepted, each has a record of the other. */
const invite = (state: State, from: User, to: User, status: Server.Membership['status'], daysAgo: number) => {
  // Makes a new member in the given account from the user's own name and first email address,
  // linked by the user's id. One person therefore has several member ids, one per account, and
  // they must not be mixed up.
  const recordOf = (user: User, account: Server.Id): Member => {
    const { name } = state.members.get(user.member)!;
    const { email } = user.emailAddresses[0]!;
    return addMember(state, state.accounts.get(account)!, { name, email, user: user.id });
  };
  const id = newId(state, 'membership');
  // The invited person gets a record in the sender's account whatever the status is. The sender
  // gets one in the other account only for an accepted invitation; until then `inviter` stays
  // null.
  state.memberships.set(id, {
    id,
    fromUser: from.id,
    invited: recordOf(to, from.account).id,
    inviter: status === accepted ? recordOf(from, to.account).id : null,
    status,
    lastModified: daysOf(state).ago(daysAgo),
  });
};

const colleagues: Name[] = [
  ...(['luc', 'priya', 'sam', 'grace', 'elodie', 'sofia', 'jonas'] as const),
  ...(['hannah', 'marcus', 'yusuf', 'clara', 'oliver'] as const),
];

const guests: { name: string; email: string | null; job: string }[] = [
  { name: 'Harbour Glass Ltd', email: 'orders@harbourglass.example', job: 'Glazier' },
  { name: 'Kestrel Joinery', email: 'office@kestrel.example', job: 'Joiner' },
  { name: 'Ada Quinn', email: 'ada.quinn@quayside.example', job: 'Librarian' },
  { name: 'Ben Foster', email: null, job: 'Caretaker' },
  { name: 'Ruth Adeyemi', email: 'ruth@townhall.example', job: 'Planning officer' },
  { name: 'Maximilian-Alexander von Hohenfels-Rothenburg zu Lindenthal', email: null, job: 'Neighbour' },
];

/**
 * Each person is either a key of `Users` or the full name of a guest, which must be spelled
 * exactly as in `guests`.
 */
const tags: Record<string, (Name | string)[]> = {
  Architects: ['tom', 'hannah', 'elodie', 'luc'],
  Engineers: ['priya', 'yusuf'],
  Site: ['marcus', 'yusuf', 'Kestrel Joinery', 'Harbour Glass Ltd'],
  Clients: ['sam', 'Ada Quinn', 'Ruth Adeyemi'],
  Suppliers: ['Kestrel Joinery', 'Harbour Glass Ltd', 'yusuf'],
};

const hourlyCosts: Partial<Record<Name, number>> = {
  ...{ emma: 62, tom: 58, luc: 52, priya: 60, grace: 48 },
  ...{ elodie: 46, hannah: 50, marcus: 44, yusuf: 55 },
};

/** Emma's account: colleagues who said yes, invitations that are still open, and people who never sign in. */
export const addColleagues = (state: State, users: Users) => {
  const { emma, tom, joe, victor, ines, peter } = users;
  invite(state, tom, emma, accepted, 600);
  // The index spreads the dates by a day each: luc is 500 days back, priya 499, and oliver, the
  // twelfth, 489.
  for (const [index, name] of colleagues.entries()) invite(state, emma, users[name], accepted, 500 - index);
  for (const name of ['luc', 'priya', 'hannah'] as const) invite(state, tom, users[name], accepted, 400);
  invite(state, emma, victor, rejected, 12);
  invite(state, emma, joe, pending, 2);
  // Here Emma is the one invited, so the new records land in the accounts of Ines and Peter and
  // not in hers.
  invite(state, ines, emma, pending, 3);
  invite(state, peter, emma, pending, 1);

  const account = state.accounts.get(emma.account)!;
  for (const guest of guests) addMember(state, account, guest);
  // A snapshot of the account, taken after the last guest was added: somebody added further down
  // would not be found by `memberOf`.
  const members = account.members.map((id) => state.members.get(id)!);
  // Finds a guest by name and a user by id. `user.member` would not do here, because it is the
  // record in the user's own account and not the one in Emma's.
  const memberOf = (key: string) =>
    members.find(({ user, name }) => name === key || user === users[key as Name]?.id)!;

  for (const [name, people] of Object.entries(tags)) {
    const tag = { id: newId(state, 'tag'), name };
    account.tags.push(tag);
    for (const key of people) memberOf(key).tags.push(tag.id);
  }
  for (const [name, cost] of Object.entries(hourlyCosts)) {
    // The revenue is rounded to a whole number: a cost of 52 gives 83.2 and so 83, a cost of 55
    // gives 88.
    ownRecordOf(state, memberOf(name)).pricing = {
      cost,
      revenue: Math.round(cost * 1.6),
      fixedCost: null,
      fixedRevenue: null,
    };
  }
};

/**
 * An offset of 0 means a whole day with the unit `d`; any other offset turns the slot into one
 * with the unit `h`.
 */
const slot = (date: Server.Day, offset = 0): Server.Timeslot => ({ date, offset, unit: offset ? 'h' : 'd' });

/** Who is away when, and who works four days a week. */
export const addAbsences = (state: State, users: Users) => {
  const { inDays } = daysOf(state);
  const away = (
    name: Name,
    start: Server.Timeslot,
    finish: Server.Timeslot,
    description: string,
    category: Server.OffPeriod['category'] = 1,
  ) => {
    const id = newId(state, 'offperiod');
    const { offDays } = state.members.get(users[name].member)!;
    offDays.push({ id, start, finish, description, category, status: 1 });
  };
  away('emma', slot(inDays(9)), slot(inDays(10)), 'Moving house', 0);
  away('tom', slot(inDays(28)), slot(inDays(42)), 'Holiday');
  // Negative days lie in the past, so this absence has begun and still runs today, while the one
  // of Marcus below is over.
  away('hannah', slot(inDays(-1)), slot(inDays(2)), 'Family visit');
  away('marcus', slot(inDays(-8)), slot(inDays(-5)), '', 2);
  away('grace', slot(inDays(3), 54), slot(inDays(3), 70), 'Dentist', 0);
  away('luc', slot(inDays(6)), slot(inDays(7)), 'Conférence', 5);
  away('priya', slot(inDays(16)), slot(inDays(17)), '');
  for (const name of ['clara', 'oliver'] as const) {
    state.members.get(users[name].member)!.calendar = aCalendar([0, 1, 2, 3]);
  }
};
