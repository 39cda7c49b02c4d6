import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { BUZZ_FILTERS_FIELDS, BUZZ_FILTERS_MODES } from '@/data/model/filterGrammar';
import type * as Server from '@/data/model/server';
import { unseenBuzzCount } from '../answers/accounts';
import { buzzAnswer } from '../answers/buzzes';
import { sendBuzz } from '../changes/buzzes';
import { sentBuzz } from '../changes/sentBuzzes';
import { effectiveOnly } from '../changes/taskMembers';
import { anything, flag, list, needed, orNull, read, text, whole } from '../http/body';
import { fileAnswer } from '../http/files';
import { page } from '../http/pages';
import { found, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { readProject, readTask, readTasklist } from '../rights';
import { type Buzz, named, newId, type User } from '../state';

const ownBuzz = ({ user, path }: Signed<'buzz'>): Buzz =>
  found(user.buzzes.find((buzz) => buzz.id === path.buzz));

const chosenBuzzes = ({ user, body }: Signed): Buzz[] => {
  const ids = needed(read(body, { buzz: list(text) }).buzz, 'buzz');
  if (ids.length === 0) throw wrong(texts.nothingChosen);
  return user.buzzes.filter((buzz) => ids.includes(buzz.id));
};

const { notEither, neither, without } = BUZZ_FILTERS_MODES.in;
const exclusions: readonly string[] = [notEither, neither, without];

const meets = (buzz: Buzz, { field, mode, value }: Server.Condition) => {
  const content = field === BUZZ_FILTERS_FIELDS.seen.field ? buzz.seen : buzz.buzzType;
  return [value].flat().includes(content) !== exclusions.includes(mode);
};

const filtered = (user: User, id: string | undefined): Buzz[] => {
  if (!id) return user.buzzes;
  const { and } = found(user.buzzFilters.find((filter) => filter.id === id)).filter;
  return user.buzzes.filter((buzz) => and.every((condition) => meets(buzz, condition)));
};

const filterFields = {
  name: orNull(text),
  isDefault: flag,
  filter: whole({ and: list(whole({ field: text, type: text, mode: text, value: anything })) }),
};

/** A user has one default filter. */
const keepOneDefault = (user: User, filter: Server.BuzzFilter) => {
  if (filter.isDefault) {
    user.buzzFilters = user.buzzFilters.filter((other) => other === filter || !other.isDefault);
  }
};

/** What a buzz to others is about: a project, and maybe a list or a task of it. */
const subjectOf = (ask: Signed) => {
  const fields = read(ask.body, { project: text, tasklist: text, task: text });
  const project = fields.project === undefined ? null : readProject(ask, fields.project);
  return {
    project: project && named(project),
    tasklist: project && fields.tasklist ? named(readTasklist(ask.state, project, fields.tasklist)) : null,
    task:
      project && fields.task ? named(readTask(ask, { project: project.id, task: fields.task }).task) : null,
  };
};

export const buzzRequests = [
  signed('GET me/notifications/filters/', ({ user }) => ({ result: user.buzzFilters })),
  signed('GET me/notifications/sent/filters/', ({ user }) => ({ result: user.sentBuzzFilters })),

  signed('POST me/notifications/filters/', ({ state, user, body }) => {
    const { name = null, isDefault = false, filter } = read(body, filterFields);
    const saved = { id: newId(state, 'filter'), name, isDefault, filter: needed(filter, 'filter') };
    user.buzzFilters.push(saved);
    keepOneDefault(user, saved);
    return { result: saved };
  }),

  signed('PATCH me/notifications/filters/:filter/', ({ user, path, body }) => {
    const filter = found(user.buzzFilters.find(({ id }) => id === path.filter));
    Object.assign(filter, read(body, filterFields));
    keepOneDefault(user, filter);
    return { result: filter };
  }),

  signed('DELETE me/notifications/filters/:filter/', ({ user, path }) => {
    const filter = found(user.buzzFilters.find(({ id }) => id === path.filter));
    user.buzzFilters = user.buzzFilters.filter((other) => other !== filter);
    return undefined;
  }),

  signed('GET me/notifications/unseen-count/', ({ user }) => ({
    result: { unseenCount: unseenBuzzCount(user) },
  })),

  signed('GET me/notifications/', (ask) => ({
    result: page(filtered(ask.user, ask.query.filter), ask.query, (buzz) => buzzAnswer(ask, buzz)),
  })),

  signed('PATCH me/notifications/bulk-action/', (ask) => {
    for (const buzz of chosenBuzzes(ask)) buzz.seen = true;
    return undefined;
  }),

  signed('DELETE me/notifications/bulk-action/', (ask) => {
    const chosen = new Set(chosenBuzzes(ask));
    ask.user.buzzes = ask.user.buzzes.filter((buzz) => !chosen.has(buzz));
    return undefined;
  }),

  signed('GET me/notifications/:buzz/', (ask) => ({ result: buzzAnswer(ask, ownBuzz(ask)) })),

  signed('PATCH me/notifications/:buzz/', (ask) => {
    const buzz = ownBuzz(ask);
    Object.assign(buzz, read(ask.body, { seen: flag }));
    return { result: buzzAnswer(ask, buzz) };
  }),

  signed('DELETE me/notifications/:buzz/', (ask) => {
    const buzz = ownBuzz(ask);
    ask.user.buzzes = ask.user.buzzes.filter((other) => other !== buzz);
    return undefined;
  }),

  signed('GET me/notifications/:buzz/attachments/:attachment/', (ask) => {
    const { id } = found(ownBuzz(ask).attachments.find((file) => file.id === ask.path.attachment));
    return fileAnswer(found(ask.state.files.get(id)));
  }),

  signed('POST me/buzz/', (ask) => {
    const { state, user, body } = ask;
    const { members = [], description = '' } = read(body, { members: list(text), description: text });
    const subject = subjectOf(ask);
    const users = members.flatMap((id) => state.members.get(effectiveOnly(state, id))?.user ?? []);
    const receivers = [...new Set(users)].map((id) => state.users.get(id)!);
    if (receivers.length === 0) throw wrong(texts.nobodyToBuzz);
    const news = { buzzType: BUZZ_TYPE_CODE.USER_TO_USERS, description, ...subject };
    sendBuzz(state, users, { ...news, fromUser: user.id });
    return { result: sentBuzz(state, user, receivers, news) };
  }),
];
