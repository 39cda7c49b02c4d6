/*
 * Manages buzz settings at two levels, for the members of a project and for one member of an
 * account, with matching sets of create, update and delete calls. Single and bulk calls share the
 * collection address: a bulk call sends a list there, while a single update or delete appends the
 * id of the setting. The project group names the member in the body, whereas the account group has
 * the member in its path. Only the account group can read settings and copy them to all projects.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { PROJECTS_URL } from './segments';
import { accountMemberPath } from './sharedPaths';

/** Which buzzes the members of a project get. */
export const projectBuzzSettings = {
  // The project's address does not say whose setting it is, so the member goes into the body with
  // the type.
  create: (rest: RestClient, projectId: Server.Id, member: Server.Id, buzzType: string) =>
    rest.request<Server.Envelope<Server.BuzzSetting>>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings'),
      method: 'POST',
      body: { member, buzzType },
    }),

  // Same address and method as create; only the body differs, a list in place of one object. The
  // entries are typed unknown, so the compiler does not check their shape.
  bulkCreate: (rest: RestClient, projectId: Server.Id, settings: readonly unknown[]) =>
    rest.request<Server.Envelope<Server.BuzzSetting[]>>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings'),
      method: 'POST',
      body: settings,
    }),

  // onlyTaskAssigned is the one thing that can change. For another buzzType or member, delete the
  // setting and create a new one.
  update: (
    rest: RestClient,
    projectId: Server.Id,
    buzzSettingId: Server.Id,
    { onlyTaskAssigned }: { onlyTaskAssigned: boolean },
  ) =>
    rest.request<Server.Envelope<Server.BuzzSetting>>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings', value(buzzSettingId)),
      method: 'PATCH',
      body: { onlyTaskAssigned },
    }),

  // Goes to the collection with no id in the address, so each entry has to say for itself which
  // setting it changes.
  bulkUpdate: (rest: RestClient, projectId: Server.Id, settings: readonly unknown[]) =>
    rest.request<Server.Envelope<Server.BuzzSetting[]>>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings'),
      method: 'PATCH',
      body: settings,
    }),

  delete: (rest: RestClient, projectId: Server.Id, buzzSettingId: Server.Id) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings', value(buzzSettingId)),
      method: 'DELETE',
    }),

  // The ids go into the query string and the request has no body. The address is that of the whole
  // collection, so the ids alone narrow down what is deleted.
  bulkDelete: (rest: RestClient, projectId: Server.Id, ids: readonly Server.Id[]) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'buzz-settings'),
      query: query({ ids }),
      method: 'DELETE',
    }),
};

/**
 * The common root of the calls below. Its result is a finished path, which update, delete and
 * applyOnAllProjects pass to path again as the first part.
 */
const settingsPath = (accountId: Server.Id, memberId: Server.Id) =>
  path(accountMemberPath(accountId, memberId), 'buzz-settings');

/** Which buzzes one member of an account gets. */
export const memberBuzzSettingsRequests = {
  getAll: (rest: RestClient, accountId: Server.Id, memberId: Server.Id) =>
    rest.request<Server.Envelope<Server.BuzzSetting[]>>({ url: settingsPath(accountId, memberId) }),

  // Needs no member in the body, unlike the project's version, since settingsPath already contains
  // it.
  create: (rest: RestClient, accountId: Server.Id, memberId: Server.Id, { buzzType }: { buzzType: string }) =>
    rest.request<Server.Envelope<Server.BuzzSetting>>({
      url: settingsPath(accountId, memberId),
      method: 'POST',
      body: { buzzType },
    }),

  // The list is taken out of its wrapper and sent as the bare body, not under the name buzzsTypes.
  bulkCreate: (
    rest: RestClient,
    accountId: Server.Id,
    memberId: Server.Id,
    { buzzsTypes }: { buzzsTypes: readonly unknown[] },
  ) =>
    rest.request<Server.Envelope<Server.BuzzSetting[]>>({
      url: settingsPath(accountId, memberId),
      method: 'POST',
      body: buzzsTypes,
    }),

  // The setting's id is appended to the member's path, and only the flag is sent.
  update: (
    rest: RestClient,
    accountId: Server.Id,
    memberId: Server.Id,
    buzzSettingId: Server.Id,
    { onlyTaskAssigned }: { onlyTaskAssigned: boolean },
  ) =>
    rest.request<Server.Envelope<Server.BuzzSetting>>({
      url: path(settingsPath(accountId, memberId), value(buzzSettingId)),
      method: 'PATCH',
      body: { onlyTaskAssigned },
    }),

  // Takes the list directly, where bulkCreate above expects it wrapped in an object.
  bulkUpdate: (rest: RestClient, accountId: Server.Id, memberId: Server.Id, settings: readonly unknown[]) =>
    rest.request<Server.Envelope<Server.BuzzSetting[]>>({
      url: settingsPath(accountId, memberId),
      method: 'PATCH',
      body: settings,
    }),

  delete: (rest: RestClient, accountId: Server.Id, memberId: Server.Id, buzzSettingId: Server.Id) =>
    rest.request<void>({
      url: path(settingsPath(accountId, memberId), value(buzzSettingId)),
      method: 'DELETE',
    }),

  // Works like the project's bulkDelete: the collection address, with the ids in the query string.
  bulkDelete: (rest: RestClient, accountId: Server.Id, memberId: Server.Id, ids: readonly Server.Id[]) =>
    rest.request<void>({
      url: settingsPath(accountId, memberId),
      query: query({ ids }),
      method: 'DELETE',
    }),

  // Has no body, so what is applied is what the server holds for this member. Changes have to be
  // saved first.
  applyOnAllProjects: (rest: RestClient, accountId: Server.Id, memberId: Server.Id) =>
    rest.request<void>({
      url: path(settingsPath(accountId, memberId), 'apply-projects'),
      method: 'POST',
    }),
};
