import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { BUZZ_FILTERS_FIELDS } from '@/data/model/filterGrammar';
import type * as Server from '@/data/model/server';
import { unseenBuzzCount } from '../answers/accounts';
import { buzzAnswer } from '../answers/buzzes';
import { findMember } from '../changes/accountMembers';
import { sendBuzz } from '../changes/buzzes';
import { sentBuzz } from '../changes/sentBuzzes';
import { flag, list, needed, orNull, read, record, text, values } from '../http/body';
import { page } from '../http/pages';
import { found, malformed, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { type Buzz, newId, type User } from '../state';

const { seen, buzzTypeCode } = BUZZ_FILTERS_FIELDS;

const meets = (buzz: Buzz, { field, value }: Server.Condition) => {
  const given = { [seen.field]: buzz.seen, [buzzTypeCode.field]: buzz.buzzType }[field];
  return (value as unknown[]).includes(given);
};

const filtered = (user: User, filterId: Server.Id | undefined) => {
  if (filterId === undefined) return user.buzzes;
  const { filter } = found(user.buzzFilters.find(({ id }) => id === filterId));
  return user.buzzes.filter((buzz) => filter.and.every((condition) => meets(buzz, condition)));
};

const asked = ({ user, path }: Signed<'buzz'>): Buzz => found(user.buzzes.find(({ id }) => id === path.buzz));

const chosen = ({ user, body }: Signed): Buzz[] => {
  const { buzz: ids = [] } = read(body, { buzz: list(text) });
  if (ids.length === 0) throw malformed('buzz is empty');
  return ids.map((id) => found(user.buzzes.find((buzz) => buzz.id === id)));
};

const forget = (user: User, buzzes: Buzz[]) => {
  user.buzzes = user.buzzes.filter((buzz) => !buzzes.includes(buzz));
};

const filterFields = (body: unknown): Partial<Omit<Server.BuzzFilter, 'id'>> => {
  const { filter, ...fields } = read(body, {
    name: orNull(text),
    isDefault: flag,
    filter: record({ and: list(record({ field: text, type: text, mode: text, value: values })) }),
  });
  const and = filter?.and?.map(({ field = '', type = 'in', mode = 'or', value = [] }) => ({
    field,
    type,
    mode,
    value,
  }));
  return { ...fields, ...(and && { filter: { and } }) };
};

const ownFilter = ({ user, path }: Signed<'filter'>) =>
  found(user.buzzFilters.find(({ id }) => id === path.filter));

export const buzzRequests = [
  signed('GET me/notifications/filters/', ({ user }) => ({ result: user.buzzFilters })),
  signed('GET me/notifications/sent/filters/', ({ user }) => ({ result: user.sentBuzzFilters })),

  signed('POST me/notifications/filters/', ({ state, user, body }) => {
    const fields = filterFields(body);
    const result: Server.BuzzFilter = {
      id: newId(state, 'buzzfilter'),
      name: null,
      isDefault: false,
      ...fields,
      filter: needed(fields.filter, 'filter'),
    };
    const others = user.buzzFilters.filter((filter) => !(result.isDefault && filter.isDefault));
    user.buzzFilters = [...others, result];
    return { result };
  }),

  signed('PATCH me/notifications/filters/:filter/', (ask) => ({
    result: Object.assign(ownFilter(ask), filterFields(ask.body)),
  })),

  signed('DELETE me/notifications/filters/:filter/', (ask) => {
    const filter = ownFilter(ask);
    ask.user.buzzFilters = ask.user.buzzFilters.filter((known) => known !== filter);
    return undefined;
  }),

  signed('GET me/notifications/unseen-count/', ({ user }) => ({
    result: { unseenCount: unseenBuzzCount(user) },
  })),

  signed('GET me/notifications/', (ask) => ({
    result: page(filtered(ask.user, ask.query.filter), ask.query, (buzz) => buzzAnswer(ask, buzz)),
  })),

  signed('PATCH me/notifications/bulk-action/', (ask) => {
    for (const buzz of chosen(ask)) buzz.seen = true;
    return undefined;
  }),

  signed('DELETE me/notifications/bulk-action/', (ask) => {
    forget(ask.user, chosen(ask));
    return undefined;
  }),

  signed('GET me/notifications/:buzz/', (ask) => ({ result: buzzAnswer(ask, asked(ask)) })),

  signed('PATCH me/notifications/:buzz/', (ask) => {
    const buzz = asked(ask);
    Object.assign(buzz, read(ask.body, { seen: flag }));
    return { result: buzzAnswer(ask, buzz) };
  }),

  signed('DELETE me/notifications/:buzz/', (ask) => {
    forget(ask.user, [asked(ask)]);
    return undefined;
  }),

  signed('POST me/buzz/', ({ state, user, body }) => {
    const {
      members = [],
      description = '',
      ...places
    } = read(body, {
      members: list(text),
      description: text,
      project: text,
      tasklist: text,
      task: text,
    });
    const account = state.accounts.get(user.account)!;
    const receivers = members.flatMap((id) => {
      const member = findMember(state, account, id) ?? state.members.get(id);
      return state.users.get(member?.user ?? '') ?? [];
    });
    if (receivers.length === 0) throw wrong(texts.noReceiver);
    const named = <Place extends Server.Named>(known: Map<string, Place>, id: string | undefined) => {
      if (id === undefined) return null;
      const { name } = found(known.get(id));
      return { id, name };
    };
    const news = {
      buzzType: BUZZ_TYPE_CODE.USER_TO_USERS,
      description,
      project: named(state.projects, places.project),
      tasklist: named(state.tasklists, places.tasklist),
      task: named(state.tasks, places.task),
    };
    sendBuzz(
      state,
      receivers.map(({ id }) => id),
      { ...news, fromUser: user.id },
    );
    return { result: sentBuzz(state, user, receivers, news) };
  }),
];
