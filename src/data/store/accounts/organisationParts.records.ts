/*
 * Keeps the applications, connectors and accounts of a subscription in step with the server. A
 * request goes out through `clients.restClient`, and `onSuccess` then writes the outcome into the
 * store's collections. Applications and accounts are held as entities plus a list of their ids on
 * the subscription, and both parts are needed before a reader that starts from the subscription
 * can find them. Connectors have no such list and are read straight from their collection. For the
 * listed kinds, a load replaces the ids, a creation adds one and a deletion takes one out.
 */
import { subscriptionAccount, subscriptionApplication, subscriptionConnector } from '@/data/api/organisation';
import { fetcher, modifier, type RequestContext, refetchable, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Account, ApiApplication, Id } from '@/data/model/server';
import { idsOf } from '../idLists';
import { setAccounts } from './accounts';

/**
 * `subscriptionId` travels in the param because `onSuccess` receives the same param and needs it
 * to know whose id list to change.
 */
type InOrganisation<Fields> = RequestContext<{ subscriptionId: Id } & Fields>;
type ApplicationFields = Partial<Omit<ApiApplication, 'id'>>;
type AccountFields = Partial<Omit<Account, 'id'>>;

/**
 * Serves creation and update alike, since an id that is already listed stays in its place and is
 * not doubled. With [a, b] listed, an answer for a leaves [a, b], and one for c gives [a, b, c].
 */
function addApplications(
  { collections }: Store,
  subscriptionId: Id,
  applications: readonly ApiApplication[],
) {
  collections.get('subscriptionApiApplications').setEntities(applications);
  collections.get('subscriptions').updateEntityArray(subscriptionId, 'applicationIds', idsOf(applications));
}

export const fetchSubscriptionApplications = refetchable({
  requestName: 'fetchSubscriptionApplications',
  fetch: ({ clients, param }: RequestContext<Id>) => subscriptionApplication.list(clients.restClient, param),
  onSuccess: ({ store, response: { result }, param }) => {
    store.collections.get('subscriptionApiApplications').setEntities(result);
    // Overwrites the list instead of adding to it, so an application that the answer no longer
    // holds drops out: with [a, c] listed and [a, b] answered, [a, b] remains.
    store.collections.get('subscriptions').updateEntity({ id: param, applicationIds: idsOf(result) });
  },
});

export const createApplication = modifier({
  requestName: 'createApplication',
  modify: ({ clients, param: { subscriptionId, ...fields } }: InOrganisation<ApplicationFields>) =>
    subscriptionApplication.create(clients.restClient, subscriptionId, fields),
  // Without an answer nothing is stored. The caller's result can carry a `clientSecret` that is
  // absent from the application read back from the store, so whoever has to show it must take it
  // from that result.
  onSuccess: ({ store, response, param }) =>
    response && addApplications(store, param.subscriptionId, [response.result]),
});

export const updateApplication = modifier({
  requestName: 'updateApplication',
  modify: ({
    clients,
    param: { subscriptionId, applicationId, ...fields },
  }: InOrganisation<{ applicationId: Id } & ApplicationFields>) =>
    subscriptionApplication.update(clients.restClient, subscriptionId, applicationId, fields),
  onSuccess: ({ store, response, param }) =>
    response && addApplications(store, param.subscriptionId, [response.result]),
});

export const deleteApplication = modifier({
  requestName: 'deleteApplication',
  modify: ({ clients, param }: InOrganisation<{ applicationId: Id }>) =>
    subscriptionApplication.delete(clients.restClient, param.subscriptionId, param.applicationId),
  // Unlinks the id and leaves the entity in its collection, where readers that go by
  // `applicationIds` no longer reach it.
  onSuccess: ({ store, param: { subscriptionId, applicationId } }) =>
    store.collections
      .get('subscriptions')
      .removeEntityArray(subscriptionId, 'applicationIds', [applicationId]),
});

const connectorsIn = ({ collections }: Store) => collections.get('subscriptionConnectors');

/**
 * Takes no subscription id and returns the whole collection, because the store does not record
 * here which subscription a connector was loaded for.
 */
export const getSubscriptionConnectors = selector(({ store }) => ({
  connectors: connectorsIn(store).getAllEntities(),
}));

export const fetchSubscriptionConnectors = fetcher({
  requestName: 'fetchSubscriptionConnectors',
  fetch: ({ clients, param }: RequestContext<Id>) => subscriptionConnector.list(clients.restClient, param),
  onSuccess: ({ store, response }) => connectorsIn(store).setEntities(response.result),
});

/** Answers where the user lets the service in; the code from there goes to `updateSubscriptionConnector`. */
export const createSubscriptionConnector = modifier({
  requestName: 'createSubscriptionConnector',
  modify: ({ clients, param }: InOrganisation<{ connectorId: Id }>) =>
    subscriptionConnector.create(clients.restClient, param.subscriptionId, param.connectorId),
});

export const updateSubscriptionConnector = modifier({
  requestName: 'updateSubscriptionConnector',
  modify: ({ clients, param }: InOrganisation<{ connectorId: Id; code: string }>) =>
    subscriptionConnector.update(clients.restClient, param.subscriptionId, param.connectorId, param.code),
  onSuccess: ({ store, response }) => response && connectorsIn(store).setEntity(response.result),
});

export const updateSubscriptionConnectorOptions = modifier({
  requestName: 'updateSubscriptionConnectorOptions',
  // The ids are split off so that the rest can be sent as the options: `{ subscriptionId: 'o',
  // connectorId: 'c', syncComments: true }` sends `{"syncComments":true}`.
  modify: ({
    clients,
    param: { subscriptionId, connectorId, ...options },
  }: InOrganisation<{ connectorId: Id; [option: string]: unknown }>) =>
    subscriptionConnector.updateConnectorOptions(clients.restClient, subscriptionId, connectorId, options),
  onSuccess: ({ store, response }) => response && connectorsIn(store).setEntity(response.result),
});

export const deleteSubscriptionConnector = modifier({
  requestName: 'deleteSubscriptionConnector',
  modify: ({ clients, param }: InOrganisation<{ connectorId: Id }>) =>
    subscriptionConnector.delete(clients.restClient, param.subscriptionId, param.connectorId),
  // A disconnected connector can be connected again, so it stays listed and just its flag falls;
  // its name and other fields are kept.
  onSuccess: ({ store, param }) =>
    connectorsIn(store).updateEntity({ id: param.connectorId, isAuthenticated: false }),
});

export const getCurrentSubscriptionAccounts = selector(({ store: { root, collections } }) => {
  // The first id on the root counts as the current subscription. While no ids are loaded,
  // undefined is passed on to the lookups.
  const organisation = collections.get('subscriptions').getEntity(root.getEntity().subscriptionsIds?.[0]);
  return { accounts: collections.get('accounts').getEntities(organisation?.accountIds) };
});

function addAccounts(store: Store, subscriptionId: Id, accounts: readonly Account[]) {
  for (const { id } of accounts) setAccounts(store, id, accounts);
  store.collections.get('subscriptions').updateEntityArray(subscriptionId, 'accountIds', idsOf(accounts));
}

export const fetchSubscriptionAccounts = fetcher({
  requestName: 'fetchSubscriptionAccounts',
  fetch: ({ clients, param }: RequestContext<Id>) => subscriptionAccount.list(clients.restClient, param),
  onSuccess: ({ store, response: { result }, param }) => {
    // `setAccounts` wants an account id beside the list, hence one call per account: [a, b] gives
    // (a, [a, b]) and (b, [a, b]). The accounts go in before the subscription names them.
    for (const { id } of result) setAccounts(store, id, result);
    store.collections.get('subscriptions').updateEntity({ id: param, accountIds: idsOf(result) });
  },
});

export const createSubscriptionAccount = modifier({
  requestName: 'createSubscriptionAccount',
  modify: ({ clients, param: { subscriptionId, ...fields } }: InOrganisation<AccountFields>) =>
    subscriptionAccount.create(clients.restClient, subscriptionId, fields),
  onSuccess: ({ store, response, param }) =>
    response && addAccounts(store, param.subscriptionId, [response.result]),
});

export const updateSubscriptionAccount = modifier({
  requestName: 'updateSubscriptionAccount',
  modify: ({
    clients,
    param: { subscriptionId, accountId, ...fields },
  }: InOrganisation<{ accountId: Id } & AccountFields>) =>
    subscriptionAccount.update(clients.restClient, subscriptionId, accountId, fields),
  // Leaves `accountIds` alone, as the account is expected to be listed already. Stored fields that
  // the answer omits, such as tags, survive.
  onSuccess: ({ store, response }) => response && setAccounts(store, response.result.id, [response.result]),
});

export const deleteSubscriptionAccount = modifier({
  requestName: 'deleteSubscriptionAccount',
  modify: ({ clients, param }: InOrganisation<{ accountId: Id }>) =>
    subscriptionAccount.delete(clients.restClient, param.subscriptionId, param.accountId),
  onSuccess: ({ store, param: { subscriptionId, accountId } }) =>
    store.collections.get('subscriptions').removeEntityArray(subscriptionId, 'accountIds', [accountId]),
});
