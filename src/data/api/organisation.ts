/*
 * Builds the requests for an organisation and what belongs to it: settings, custom fields, API
 * applications, connectors and accounts. Apart from the two general lists, the calls extend
 * `organisationPath`, so the subscription id comes first in their paths. Related calls are grouped
 * into objects with list, create, update and delete functions. Custom fields are filtered through
 * `pick`, while settings, applications and accounts are passed on as the caller gives them.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { pick } from './body';
import { query } from './query';
import { ACCOUNTS_URL, CONNECTORS_URL, UPDATE_OPTIONS_URL } from './segments';

/** On the wire an organisation is called a subscription. */
const organisationPath = (subscriptionId: Server.Id) => path('shop', 'subscriptions', value(subscriptionId));

export const getBadges = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Badge[]>>({ url: path('shop', 'badges') });

export const getSubscriptions = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Organisation[]>>({ url: path('shop', 'subscriptions') });

/**
 * The settings object itself is the body, without a wrapping key, and the answer is the whole
 * organisation.
 */
export const customizeSubscription = (
  rest: RestClient,
  subscriptionId: Server.Id,
  settings: Partial<Server.Organisation['customSettings']>,
) =>
  rest.request<Server.Envelope<Server.Organisation>>({
    url: path(organisationPath(subscriptionId), 'customize'),
    method: 'PATCH',
    body: settings,
  });

/** Names one thing whose values are read; of a timelog by its task and member. */
export interface SpecialFieldOwner {
  subscriptionId: Server.Id;
  project?: Server.Id;
  member?: Server.Id;
  task?: Server.Id;
  timelog?: Server.Id;
  timelogTask?: Server.Id;
  timelogMember?: Server.Id;
}
/**
 * The subscription id goes into the path and the rest to `ownerOf`, which is declared below. That
 * order works because `ownerOf` is read when a call is made, after the module has been evaluated.
 */
export const getSpecialFieldValues = (rest: RestClient, { subscriptionId, ...owner }: SpecialFieldOwner) =>
  rest.request<Server.Envelope<Server.CustomValue[]>>({
    url: path(organisationPath(subscriptionId), 'custom-values'),
    query: query(ownerOf(owner)),
  });

/**
 * Reduces the owner to a single one, and the order of the tests sets the priority: `{ project:
 * 'p', task: 't' }` gives `{ project: 'p' }`, and the task is dropped without an error.
 */
const ownerOf = ({
  project,
  member,
  task,
  timelog,
  timelogTask,
  timelogMember,
}: Omit<SpecialFieldOwner, 'subscriptionId'>) => {
  if (project) return { project };
  if (member) return { member };
  if (task) return { task };
  if (timelog) return { timelog };
  // A timelog without an id of its own needs both parts. With just one of them, or with no owner
  // at all, the result is an empty object and the query names no owner.
  return timelogTask && timelogMember ? { timelog_task: timelogTask, timelog_member: timelogMember } : {};
};

/**
 * One list serves the type and the requests. `as const` keeps the literal names, from which
 * `SpecialFieldFields` derives its flags, and the same array is spread into the `pick` calls, so a
 * name added here reaches both.
 */
const usedFor = ['isMember', 'isProject', 'isTask', 'isTimelog'] as const;
/**
 * The fields common to creating and updating. The label is optional here because an update may
 * omit it; `create` makes it required by intersection.
 */
interface SpecialFieldFields extends Partial<Pick<Server.SpecialField, (typeof usedFor)[number]>> {
  subscriptionId: Server.Id;
  label?: string;
  fieldChoices?: readonly string[];
}

export const specialFields = {
  getArchivedCustomFields: (rest: RestClient, subscriptionId: Server.Id) =>
    rest.request<Server.Envelope<Server.ArchivedField[]>>({
      url: path(organisationPath(subscriptionId), 'archived-custom-fields'),
    }),

  // `fieldType` can be given on creation only; `update` neither accepts nor picks it.
  create: (
    rest: RestClient,
    {
      subscriptionId,
      ...field
    }: SpecialFieldFields & { label: string; fieldType: Server.SpecialField['fieldType'] },
  ) =>
    rest.request<Server.Envelope<Server.SpecialField>>({
      url: path(organisationPath(subscriptionId), 'custom-fields'),
      method: 'POST',
      body: pick(field, ['label', 'fieldType', 'fieldChoices', ...usedFor]),
    }),

  // Adds `isVisible`, which `create` doesn't offer. Both ids are split off for the path before the
  // remaining fields are picked.
  update: (
    rest: RestClient,
    {
      subscriptionId,
      specialFieldId,
      ...field
    }: SpecialFieldFields & { specialFieldId: Server.Id; isVisible?: boolean },
  ) =>
    rest.request<Server.Envelope<Server.SpecialField>>({
      url: path(organisationPath(subscriptionId), 'custom-fields', value(specialFieldId)),
      method: 'PATCH',
      body: pick(field, ['label', 'fieldChoices', ...usedFor, 'isVisible']),
    }),

  delete: (
    rest: RestClient,
    { subscriptionId, specialFieldId }: { subscriptionId: Server.Id; specialFieldId: Server.Id },
  ) =>
    rest.request<void>({
      url: path(organisationPath(subscriptionId), 'custom-fields', value(specialFieldId)),
      method: 'DELETE',
    }),
};

/**
 * These functions take their ids as positional arguments, unlike `specialFields`, so the order
 * matters: subscription first, then application.
 */
export const subscriptionApplication = {
  list: (rest: RestClient, subscriptionId: Server.Id) =>
    rest.request<Server.Envelope<Server.ApiApplication[]>>({
      url: path(organisationPath(subscriptionId), 'applications'),
    }),

  // The type is partial, so the compiler doesn't insist on any field, and the object is sent as it
  // stands.
  create: (rest: RestClient, subscriptionId: Server.Id, fields: Partial<Server.ApiApplication>) =>
    rest.request<Server.Envelope<Server.ApiApplication>>({
      url: path(organisationPath(subscriptionId), 'applications'),
      method: 'POST',
      body: fields,
    }),

  update: (
    rest: RestClient,
    subscriptionId: Server.Id,
    applicationId: Server.Id,
    fields: Partial<Server.ApiApplication>,
  ) =>
    rest.request<Server.Envelope<Server.ApiApplication>>({
      url: path(organisationPath(subscriptionId), 'applications', value(applicationId)),
      method: 'PATCH',
      body: fields,
    }),

  delete: (rest: RestClient, subscriptionId: Server.Id, applicationId: Server.Id) =>
    rest.request<void>({
      url: path(organisationPath(subscriptionId), 'applications', value(applicationId)),
      method: 'DELETE',
    }),
};

/**
 * Mirrors the user's own connector calls, but below an organisation. As there, `create` answers
 * with an authorization URL and `update` sends a code to the connector's path.
 */
export const subscriptionConnector = {
  list: (rest: RestClient, subscriptionId: Server.Id) =>
    rest.request<Server.Envelope<Server.OrganisationConnector[]>>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL),
    }),

  retrieve: (rest: RestClient, subscriptionId: Server.Id, connectorId: Server.Id) =>
    rest.request<Server.Envelope<Server.OrganisationConnector>>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL, value(connectorId)),
    }),

  // Sends the provider alone, whereas `postConnector` for a user can add client fields.
  create: (rest: RestClient, subscriptionId: Server.Id, provider: Server.Id) =>
    rest.request<Server.Envelope<{ authorizationUrl: string }>>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL),
      method: 'POST',
      body: { provider },
    }),

  update: (rest: RestClient, subscriptionId: Server.Id, connectorId: Server.Id, code: string) =>
    rest.request<Server.Envelope<Server.OrganisationConnector>>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL, value(connectorId)),
      method: 'PATCH',
      body: { code },
    }),

  // The options come as a separate argument, so there are no ids to strip before the object
  // becomes the body. The extra path segment keeps this PATCH apart from `update`, which uses the
  // same method on the connector itself.
  updateConnectorOptions: (
    rest: RestClient,
    subscriptionId: Server.Id,
    connectorId: Server.Id,
    options: object,
  ) =>
    rest.request<Server.Envelope<Server.OrganisationConnector>>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL, value(connectorId), UPDATE_OPTIONS_URL),
      method: 'PATCH',
      body: options,
    }),

  delete: (rest: RestClient, subscriptionId: Server.Id, connectorId: Server.Id) =>
    rest.request<void>({
      url: path(organisationPath(subscriptionId), CONNECTORS_URL, value(connectorId)),
      method: 'DELETE',
    }),
};

/**
 * Manages the accounts that belong to one organisation, using the account id below the
 * subscription's path.
 */
export const subscriptionAccount = {
  list: (rest: RestClient, subscriptionId: Server.Id) =>
    rest.request<Server.Envelope<Server.Account[]>>({
      url: path(organisationPath(subscriptionId), ACCOUNTS_URL),
    }),

  // `object` tells the compiler nothing about the fields, so a misspelled name is not caught here
  // and is sent along. The same holds for `update`.
  create: (rest: RestClient, subscriptionId: Server.Id, fields: object) =>
    rest.request<Server.Envelope<Server.Account>>({
      url: path(organisationPath(subscriptionId), ACCOUNTS_URL),
      method: 'POST',
      body: fields,
    }),

  update: (rest: RestClient, subscriptionId: Server.Id, accountId: Server.Id, fields: object) =>
    rest.request<Server.Envelope<Server.Account>>({
      url: path(organisationPath(subscriptionId), ACCOUNTS_URL, value(accountId)),
      method: 'PATCH',
      body: fields,
    }),

  delete: (rest: RestClient, subscriptionId: Server.Id, accountId: Server.Id) =>
    rest.request<void>({
      url: path(organisationPath(subscriptionId), ACCOUNTS_URL, value(accountId)),
      method: 'DELETE',
    }),
};
