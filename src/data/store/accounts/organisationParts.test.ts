import { expect, test } from 'vitest';
import { signedIn, world } from '@/testing/signedIn';
import { checkExchange, type Exchange, modifying, openStandIn } from '../exchanges.fixtures';
import { setSubscriptions } from './accounts';
import { getCurrentSubscription } from './organisation.records';
import {
  createApplication,
  createSubscriptionAccount,
  createSubscriptionConnector,
  deleteApplication,
  deleteSubscriptionAccount,
  deleteSubscriptionConnector,
  fetchSubscriptionAccounts,
  fetchSubscriptionApplications,
  fetchSubscriptionConnectors,
  getCurrentSubscriptionAccounts,
  getSubscriptionConnectors,
  updateApplication,
  updateSubscriptionAccount,
  updateSubscriptionConnector,
  updateSubscriptionConnectorOptions,
} from './organisationParts.records';

const subscriptionId = 'o';

async function open() {
  const { app } = await signedIn(world());
  // The selectors start from a known subscription, so one has to be stored first. The cast allows
  // a bare id where the type asks for more fields.
  setSubscriptions(app.store, [{ id: subscriptionId } as never]);
  return { app, ...app.standIn() };
}

test("an application's secret reaches the caller and never the store", async () => {
  const { app, answer } = await open();
  const applications = () => app.select(getCurrentSubscription()).currentSubscription?.applications;
  answer({ id: 'a', clientSecret: 'hush' });
  const { result } = await app.modify(createApplication, { subscriptionId });
  // `toStrictEqual` also fails on a key that is present but undefined, so the secret's key itself
  // has to be gone.
  expect([result.clientSecret, applications()]).toStrictEqual(['hush', [{ id: 'a' }]]);
  // A secret inside a list has to be dropped as well, which b checks; c is there to be deleted.
  answer([{ id: 'a' }, { id: 'b', clientSecret: 'hush' }, { id: 'c' }]);
  await app.fetch(fetchSubscriptionApplications(subscriptionId));
  answer({ id: 'a', clientType: 'public', clientSecret: 'hush' });
  await app.modify(updateApplication, { subscriptionId, applicationId: 'a' });
  await app.modify(deleteApplication, { subscriptionId, applicationId: 'c' });
  // a keeps its first place after the update and appears once.
  expect(applications()).toStrictEqual([{ id: 'a', clientType: 'public' }, { id: 'b' }]);
});

test('a connector that is taken away stays listed', async () => {
  const { app, answer } = await open();
  const connectors = () => app.select(getSubscriptionConnectors()).connectors;
  const connector = { id: 'g', name: 'gitlab', isAuthenticated: false };
  answer([connector]);
  await app.fetch(fetchSubscriptionConnectors(subscriptionId));
  answer({ ...connector, isAuthenticated: true });
  await app.modify(updateSubscriptionConnector, { subscriptionId, connectorId: 'g', code: '1' });
  expect(connectors()).toMatchObject([{ isAuthenticated: true }]);
  await app.modify(deleteSubscriptionConnector, { subscriptionId, connectorId: 'g' });
  // Equal to the connector as first listed: the flag is back to false and the name has survived
  // both changes.
  expect(connectors()).toEqual([connector]);
});

test('accounts are listed, added, changed and removed', async () => {
  const { app, answer } = await open();
  // The second load has to push this account out, which shows that a load replaces the list.
  answer([{ id: 'gone' }]);
  await app.fetch(fetchSubscriptionAccounts(subscriptionId));
  answer([{ id: 'a', tags: [{ id: 'crew', name: 'Crew' }] }, { id: 'b' }]);
  await app.fetch(fetchSubscriptionAccounts(subscriptionId));
  answer({ id: 'c' });
  await app.modify(createSubscriptionAccount, { subscriptionId });
  // This answer has no tags, yet `tagsIds` must still hold crew at the end.
  answer({ id: 'a', name: 'Yard' });
  await app.modify(updateSubscriptionAccount, { subscriptionId, accountId: 'a', name: 'Yard' });
  await app.modify(deleteSubscriptionAccount, { subscriptionId, accountId: 'b' });
  const { accounts } = app.select(getCurrentSubscriptionAccounts());
  // `toMatchObject` compares array lengths too, so a leftover gone or b would fail here.
  expect(accounts).toMatchObject([{ name: 'Yard', tagsIds: ['crew'] }, { id: 'c' }]);
});

test("an organisation's connector takes its options from the answer", async () => {
  const { app, sent, answer } = await openStandIn();
  answer({ id: 'c', options: { syncComments: true } });
  await app.modify(updateSubscriptionConnectorOptions, {
    subscriptionId: 'o',
    connectorId: 'c',
    syncComments: true,
  });
  // The body must hold the option alone, without the two ids that went into the path.
  expect(sent[0]).toMatch(/^PATCH shop\/subscriptions\/o\/connectors\/c\/\S+ {"syncComments":true}$/);
  expect(app.select(getSubscriptionConnectors()).connectors).toMatchObject([
    { options: { syncComments: true } },
  ]);
});

// biome-ignore format: a table
test.each<Exchange>([
  ['POST shop/subscriptions/o/connectors/ {"provider":"c"}', modifying(createSubscriptionConnector, { subscriptionId, connectorId: 'c' })],
])('%s is sent, and its answer taken', checkExchange);
