import type * as Server from '@/data/model/server';
import { accountAnswer, accountsOf } from '../answers/accounts';
import { memberAnswer, nameOf } from '../answers/people';
import { forbidden, found } from '../http/refusals';
import { signed } from '../http/requests';
import type { Account, State, User } from '../state';

/** In another account than the own one hardly anything is allowed; what is, asks for itself. */
export const ownAccount = ({ state, user }: { state: State; user: User }, id: Server.Id): Account => {
  const account = found(accountsOf(state, user).find((candidate) => candidate.id === id));
  if (account.owner !== user.id) throw forbidden();
  return account;
};

const alphabet = new Intl.Collator();

export const accountRequests = [
  signed('GET accounts/', (ask) => ({
    result: accountsOf(ask.state, ask.user).map((account) => accountAnswer(ask, account)),
  })),

  signed('GET accounts/:account/members/', (ask) => {
    const { state } = ask;
    const members = ownAccount(ask, ask.path.account).members.map((id) => state.members.get(id)!);
    members.sort((one, other) => alphabet.compare(nameOf(state, one), nameOf(state, other)));
    return { result: members.map((member) => memberAnswer(ask, member)) };
  }),

  signed('GET accounts/:account/task-filters/', (ask) => ({
    result: ownAccount(ask, ask.path.account).taskFilters,
  })),
];
