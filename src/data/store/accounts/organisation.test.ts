import { expect, test } from 'vitest';
import type { SpecialField } from '@/data/model';
import { signedIn, world } from '@/testing/signedIn';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import {
  customizeSubscription,
  getCurrentSubscription,
  getCurrentSubscriptionId,
  getCurrentSubscriptionMemoized,
} from './organisation.records';
import {
  archiveSpecialField,
  createSpecialField,
  deleteSpecialField,
  fetchArchivedSpecialFields,
  fetchSpecialFieldValues,
  selectArchivedSpecialFields,
  unarchiveSpecialField,
  updateSpecialField,
} from './specialFields.records';

const field = (id: string, label = id): SpecialField => ({
  id,
  label,
  fieldType: 'text',
  choices: [],
  isMember: true,
  isProject: false,
  isTask: false,
  isTimelog: false,
  isVisible: true,
});
const subscriptionId = 'o';
const customSettings = {
  iconUrl: null,
  redirectUrl: null,
  color: 'AA0000',
  noGradientColor: false,
  sessionTimeoutInMinutes: 30,
  useSingleSessionPerUser: false,
  makeMfaMandatory: true,
  hrIdSeen: false,
};

const ofOrganisation = async () => {
  const { app } = await signedIn(world());
  app.store.collections
    .get('subscriptions')
    .setEntity({ id: subscriptionId, customSettings, customFields: [field('a'), field('b')] });
  app.store.root.setEntity({ subscriptionsIds: [subscriptionId, 'another'] });
  const getOrganisation = () => app.select(getCurrentSubscription()).currentSubscription;
  return { app, getOrganisation, getFieldIds: () => getOrganisation()?.customFields.map(({ id }) => id) };
};

test('settings show at once; a refused change leaves the ones before', async () => {
  const { app, getOrganisation } = await ofOrganisation();
  const path = `shop/subscriptions/${subscriptionId}/customize/`;
  app.answer(path, null);
  await app.modify(customizeSubscription, { subscriptionId, color: null, sessionTimeoutInMinutes: null });
  const changed = { ...customSettings, sessionTimeoutInMinutes: null };
  expect(getOrganisation()?.customSettings).toEqual(changed);
  app.answer(path, null, 403);
  const refused = app.modify(customizeSubscription, { subscriptionId, color: '00BB00' });
  expect(getOrganisation()?.customSettings).toEqual({ ...changed, color: '00BB00' });
  await expect(refused).rejects.toThrow();
  expect(getOrganisation()?.customSettings).toEqual(changed);
});

test('the current organisation is the first one, and the same object until something of it changes', async () => {
  const { app } = await ofOrganisation();
  const getCurrent = getCurrentSubscriptionMemoized();
  const first = app.select(getCurrent());
  app.store.root.setEntity({ buzzCount: 1 });
  expect(app.select(getCurrent())).toBe(first);
  app.store.collections.get('subscriptionApiApplications').setEntity({ id: 'app' });
  app.store.collections.get('subscriptions').setEntity({ id: subscriptionId, applicationIds: ['app'] });
  expect(app.select(getCurrent()).currentSubscription?.applications).toEqual([{ id: 'app' }]);
  app.store.root.setEntity({ subscriptionsIds: [] });
  expect(app.select(getCurrent()).currentSubscription).toBeUndefined();
  expect(app.select(getCurrentSubscriptionId())).toEqual({ id: null });
});

test('a changed field goes to the end, an archived one out of the active ones until it comes back', async () => {
  const { app, getFieldIds, getOrganisation } = await ofOrganisation();
  const param = { subscriptionId, specialFieldId: 'a' };
  const path = `shop/subscriptions/${subscriptionId}/custom-fields/a/`;
  app.answer(path, field('a', 'New'));
  await app.modify(updateSpecialField, { ...param, label: 'New' });
  expect(getOrganisation()?.customFields).toEqual([field('b'), field('a', 'New')]);

  app.answer(path, field('a'));
  await app.modify(archiveSpecialField, param);
  expect(getFieldIds()).toEqual(['b']);
  app.answer(`shop/subscriptions/${subscriptionId}/archived-custom-fields/`, [{ id: 'a' }, { id: 'c' }]);
  await app.fetch(fetchArchivedSpecialFields({ subscriptionId }));
  app.answer(path, field('a'));
  await app.modify(unarchiveSpecialField, param);
  expect(getFieldIds()).toEqual(['b', 'a']);
  app.answer(path, null);
  await app.modify(deleteSpecialField, param);
  expect(getFieldIds()).toEqual(['b']);
  expect(app.select(selectArchivedSpecialFields()).archivedSpecialFields).toEqual([{ id: 'c' }]);
});

test('values of a task come for each of its timelogs; behind a public link they are not kept', async () => {
  const { app } = await ofOrganisation();
  const timelogs = app.store.collections.get('taskTimelogs');
  timelogs.setEntities(['t1', 't2', 't3'].map((id) => ({ id, subscriptionCustomValues: [] })));
  const value = (timelog: string, content: string) => ({ customField: 'a', content, timelog });
  const values = [value('t1', 'one'), value('t2', 'two'), value('t1', 'three')];
  const path = `shop/subscriptions/${subscriptionId}/custom-values/?timelog_task=task&timelog_member=m`;
  const owner = { subscriptionId, timelogTask: 'task', timelogMember: 'm' };
  const getContents = () =>
    timelogs
      .getEntities(['t1', 't2', 't3'])
      .map((timelog) => timelog.subscriptionCustomValues?.map(({ content }) => content));
  app.answer(path, values);
  await app.modify(fetchSpecialFieldValues, { ...owner, isPublic: true });
  expect(getContents()).toEqual([[], [], []]);
  app.answer(path, values);
  await app.fetch(fetchSpecialFieldValues(owner));
  expect(getContents()).toEqual([['one', 'three'], ['two'], []]);
});

// biome-ignore format: a table
test.each<Exchange>([
  ['POST shop/subscriptions/o/custom-fields/ {"label":"Room","fieldType":"text"}', modifying(createSpecialField, { subscriptionId: 'o', label: 'Room', fieldType: 'text' }),
    { id: 'f' }, ({ store }) => store.collections.get('subscriptions').getEntity('o'), { customFields: [{ id: 'f', choices: [] }] }],
])('%s is sent, and its answer taken', checkExchange);
