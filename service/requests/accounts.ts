import type * as Server from '@/data/model/server';
import { accountAnswer, accountsOf } from '../answers/accounts';
import { addOffDay, changeWeekday, removeOffDay } from '../changes/calendars';
import { takeOut } from '../changes/items';
import { name, needed, read } from '../http/body';
import { forbidden, found, wrong } from '../http/refusals';
import { signed } from '../http/requests';
import { texts } from '../http/texts';
import type { Reader } from '../rights';
import { type Account, newId, type State } from '../state';

/** An account that the user works with. */
const readAccount = ({ state, user }: Reader, id: Server.Id): Account =>
  found(accountsOf(state, user).find((account) => account.id === id));

/** In another account than the own one hardly anything is allowed; what is, asks for itself. */
export const ownAccount = (reader: Reader, id: Server.Id): Account => {
  const account = readAccount(reader, id);
  if (account.owner !== reader.user.id) throw forbidden();
  return account;
};

const MAX_TAG_LENGTH = 50;
const tagName = name(MAX_TAG_LENGTH);

const isSameName = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase();

const checkTag = (account: Account, given: string, own?: Server.Id) => {
  if (account.tags.some((tag) => tag.id !== own && isSameName(tag.name, given))) throw wrong(texts.knownTag);
};

export const addTag = (state: State, account: Account, given: string): Server.Named => {
  checkTag(account, given);
  const tag = { id: newId(state, 'tag'), name: given };
  account.tags.push(tag);
  return tag;
};

export const accountRequests = [
  signed('GET accounts/', (ask) => ({
    result: accountsOf(ask.state, ask.user).map((account) => accountAnswer(ask, account)),
  })),

  signed('GET accounts/:account/task-filters/', (ask) => ({
    result: ownAccount(ask, ask.path.account).taskFilters,
  })),

  signed('PATCH accounts/:account/calendar/:weekday/', (ask) => ({
    result: changeWeekday(ownAccount(ask, ask.path.account), ask.path.weekday, ask.body),
  })),

  signed('POST accounts/:account/offdays/', (ask) => {
    addOffDay(ownAccount(ask, ask.path.account), ask.body);
    return undefined;
  }),

  signed('DELETE accounts/:account/offdays/:date/', (ask) => {
    removeOffDay(ownAccount(ask, ask.path.account), ask.path.date);
    return undefined;
  }),

  signed('POST accounts/:account/tags/', (ask) => {
    const account = ownAccount(ask, ask.path.account);
    const given = needed(read(ask.body, { name: tagName }).name, 'name');
    return { result: addTag(ask.state, account, given) };
  }),

  signed('PATCH accounts/:account/tags/:tag/', (ask) => {
    const account = ownAccount(ask, ask.path.account);
    const tag = found(account.tags.find(({ id }) => id === ask.path.tag));
    const given = needed(read(ask.body, { name: tagName }).name, 'name');
    checkTag(account, given, tag.id);
    tag.name = given;
    return { result: tag };
  }),

  signed('DELETE accounts/:account/tags/:tag/', (ask) => {
    const account = ownAccount(ask, ask.path.account);
    const tag = found(account.tags.find(({ id }) => id === ask.path.tag));
    account.tags = account.tags.filter((other) => other !== tag);
    for (const id of account.members) takeOut(ask.state.members.get(id)!.tags, tag.id);
    return undefined;
  }),
];
