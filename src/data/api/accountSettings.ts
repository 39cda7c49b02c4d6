/*
 * Groups the requests for what an account defines for itself: tags, saved task filters, custom
 * fields and permissions. Each group is a plain object of stateless functions that take the
 * RestClient first and address a collection under the account. Creating posts to the collection,
 * while changing and deleting append the id of the entry. Tags and task filters take the account
 * id inside the parameter object; custom fields and permissions take it as an argument of its own.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { ACCOUNTS_URL } from './segments';

interface InAccount {
  accountId: Server.Id;
}

/**
 * The tags of the account as a whole. Tying one to a member is done by postMemberTag, which can
 * also take the name of a new tag.
 */
export const smartTags = {
  create: (rest: RestClient, { accountId, tagName }: InAccount & { tagName: string }) =>
    rest.request<Server.Envelope<Server.Named>>({
      url: path(ACCOUNTS_URL, value(accountId), 'tags'),
      method: 'POST',
      body: { name: tagName },
    }),

  // The name is the only thing that can change here; the id goes into the address.
  update: (
    rest: RestClient,
    { accountId, tagId, tagName }: InAccount & { tagId: Server.Id; tagName: string },
  ) =>
    rest.request<Server.Envelope<Server.Named>>({
      url: path(ACCOUNTS_URL, value(accountId), 'tags', value(tagId)),
      method: 'PATCH',
      body: { name: tagName },
    }),

  delete: (rest: RestClient, { accountId, tagId }: InAccount & { tagId: Server.Id }) =>
    rest.request<void>({ url: path(ACCOUNTS_URL, value(accountId), 'tags', value(tagId)), method: 'DELETE' }),
};

/**
 * The id is left out because it is never part of a body: update takes it separately as filterId.
 * All other fields are optional, at creation too, so the type does not enforce a complete filter.
 */
export type TaskFilterFields = Partial<Omit<Server.TaskFilter, 'id'>>;

export const taskFilters = {
  getAll: (rest: RestClient, { accountId }: InAccount) =>
    rest.request<Server.Envelope<Server.TaskFilter[]>>({
      url: path(ACCOUNTS_URL, value(accountId), 'task-filters'),
    }),

  getOne: (rest: RestClient, { accountId, filterId }: InAccount & { filterId: Server.Id }) =>
    rest.request<Server.Envelope<Server.TaskFilter>>({
      url: path(ACCOUNTS_URL, value(accountId), 'task-filters', value(filterId)),
    }),

  // What remains after accountId is taken off becomes the body, so any further property on the
  // object at run time is sent as well.
  create: (rest: RestClient, { accountId, ...filter }: InAccount & TaskFilterFields) =>
    rest.request<Server.Envelope<Server.TaskFilter>>({
      url: path(ACCOUNTS_URL, value(accountId), 'task-filters'),
      method: 'POST',
      body: filter,
    }),

  // Both ids are taken off before the rest becomes the body; otherwise they would be sent as if
  // they were fields of the filter.
  update: (
    rest: RestClient,
    { accountId, filterId, ...filter }: InAccount & { filterId: Server.Id } & TaskFilterFields,
  ) =>
    rest.request<Server.Envelope<Server.TaskFilter>>({
      url: path(ACCOUNTS_URL, value(accountId), 'task-filters', value(filterId)),
      method: 'PATCH',
      body: filter,
    }),

  delete: (rest: RestClient, { accountId, filterId }: InAccount & { filterId: Server.Id }) =>
    rest.request<void>({
      url: path(ACCOUNTS_URL, value(accountId), 'task-filters', value(filterId)),
      method: 'DELETE',
    }),
};

/**
 * Definitions of custom fields, meaning their labels. The value that a member has in one is
 * changed by patchAccountMember, through customField and customValues.
 */
export const customFields = {
  // isMember is fixed to true, so every field created through this function is marked as one for
  // members.
  create: (rest: RestClient, accountId: Server.Id, { label }: { label: string }) =>
    rest.request<Server.Envelope<Server.AccountField>>({
      url: path(ACCOUNTS_URL, value(accountId), 'custom-fields'),
      method: 'POST',
      body: { label, isMember: true },
    }),

  // Sends the label alone; the isMember mark set at creation is not repeated.
  update: (
    rest: RestClient,
    accountId: Server.Id,
    { customFieldId, label }: { customFieldId: Server.Id; label: string },
  ) =>
    rest.request<Server.Envelope<Server.AccountField>>({
      url: path(ACCOUNTS_URL, value(accountId), 'custom-fields', value(customFieldId)),
      method: 'PATCH',
      body: { label },
    }),

  delete: (rest: RestClient, accountId: Server.Id, { customFieldId }: { customFieldId: Server.Id }) =>
    rest.request<void>({
      url: path(ACCOUNTS_URL, value(accountId), 'custom-fields', value(customFieldId)),
      method: 'DELETE',
    }),
};

/**
 * Permissions are addressed by a Server.Level, not by an id of the general kind. Members hang
 * below a permission, so giving and taking one are requests on that permission's list of members.
 */
export const accountPermissions = {
  list: (rest: RestClient, accountId: Server.Id) =>
    rest.request<Server.Envelope<Server.AccountGroup[]>>({
      url: path(ACCOUNTS_URL, value(accountId), 'permissions'),
    }),

  // The body is passed on untouched and typed only as object, so the caller is responsible for its
  // shape. The answer is the member concerned.
  addPermissionToMember: (rest: RestClient, accountId: Server.Id, permissionId: Server.Level, body: object) =>
    rest.request<Server.Envelope<Server.Member>>({
      url: path(ACCOUNTS_URL, value(accountId), 'permissions', value(permissionId), 'members'),
      method: 'POST',
      body,
    }),

  // Needs both the level and the member in the address, as it removes the link between the two and
  // not the member.
  removePermissionFromMember: (
    rest: RestClient,
    accountId: Server.Id,
    permissionId: Server.Level,
    memberId: Server.Id,
  ) =>
    rest.request<void>({
      url: path(
        ACCOUNTS_URL,
        value(accountId),
        'permissions',
        value(permissionId),
        'members',
        value(memberId),
      ),
      method: 'DELETE',
    }),
};
