import { expect, test } from 'vitest';
import { type App, signedIn, world } from '@/testing/signedIn';
import { checkExchange, type Exchange, fetching, modifying } from '../exchanges.fixtures';
import {
  fetchConnector,
  fetchConnectors,
  getConnectors,
  importConnectorProjects,
  refetchConnector,
  removeConnectorPlanning,
  removeSubscriptionToConnector,
  syncConnectorCalendar,
  syncConnectorGlobalProjectsTimelogs,
  syncConnectorProjectsTimelogs,
  unsyncConnectorCalendar,
  updateConnectorOptions,
  updateResourceList,
} from './connectors.records';

const resource = (id: string) => ({
  id,
  name: id,
  createdAt: null,
  syncStatus: null,
  externalCalendarId: null,
});
const connector = {
  id: 'c',
  type: 2 as const,
  isAuthenticated: true,
  userPlanning: true,
  syncStatus: null,
  projects: [{ projectId: 'p', syncStatus: null }],
  externalResources: [resource('one'), resource('two')],
};

const linkedTo = async (name: 'trello' | 'redmine' | 'google') => {
  const { app } = await signedIn(world());
  app.answer('me/connectors/', [{ ...connector, name }]);
  await app.fetch(fetchConnectors());
  return { app, getConnector: () => app.select(getConnectors()).connectors[0]! };
};

test.each([
  { name: 'redmine' as const, statuses: ['started', null] },
  { name: 'trello' as const, statuses: [null, null] },
])('an import from $name marks $statuses', async ({ name, statuses }) => {
  const { app, getConnector } = await linkedTo(name);
  app.answer('me/connectors/c/import/', null);
  await app.modify(importConnectorProjects, { connectorId: 'c', resourcesIds: ['one', 'two'] });
  expect(getConnector().externalResources.map(({ syncStatus }) => syncStatus)).toEqual(statuses);
});

test('a calendar is synchronised with one resource until it is left', async () => {
  const { app, getConnector } = await linkedTo('google');
  app.answer('me/connectors/c/calendars/', { id: 'calendar' });
  await app.modify(syncConnectorCalendar, { connectorId: 'c', resourceId: 'two' });
  const two = { ...resource('two'), syncStatus: 'started', externalCalendarId: 'calendar' };
  expect(getConnector().externalResources).toEqual([resource('one'), two]);
  app.answer('me/connectors/c/calendars/calendar/', null);
  await app.modify(unsyncConnectorCalendar, { connectorId: 'c', calendarId: 'calendar' });
  expect(getConnector().externalResources[1]!.externalCalendarId).toBeNull();
});

test('a connector stays listed without its link, and one that was loaded alone joins the list', async () => {
  const { app, getConnector } = await linkedTo('google');
  app.answer('me/connectors/c/', null);
  await app.modify(removeSubscriptionToConnector, { connectorId: 'c' });
  expect(getConnector()).toMatchObject({ name: 'google', isAuthenticated: false, projects: [] });
  app.answer('me/connectors/d/', { ...connector, id: 'd' });
  await app.modify(refetchConnector, { connectorId: 'd' });
  expect(app.store.root.getEntity().connectorsIds).toEqual(['c', 'd']);
});

const readConnectors = (app: App) => app.select(getConnectors()).connectors;

// biome-ignore format: a table
test.each<Exchange>([
  ['POST me/connectors/c/sync-timelogs/ {"resourceId":null}', modifying(syncConnectorProjectsTimelogs, { connectorId: 'c' })],
  ['POST me/connectors/c/sync-global-timelogs/ {"projectIds":[],"date":null}', modifying(syncConnectorGlobalProjectsTimelogs, { connectorId: 'c' })],
  ['GET me/connectors/c/', fetching(fetchConnector({ connectorId: 'c' })),
    { id: 'c', name: 'trello' }, readConnectors, [{ name: 'trello', projects: [] }]],
  ['PATCH me/connectors/c/update-options/ {"isOn":true}', modifying(updateConnectorOptions, { connectorId: 'c', isOn: true }),
    { id: 'c', isOn: true }, readConnectors, [{ isOn: true }]],
  ['GET me/connectors/c/update-resource-list/', modifying(updateResourceList, { connectorId: 'c' }),
    { id: 'c', externalResources: [{ id: 'r' }] }, readConnectors, [{ externalResources: [{ id: 'r' }] }]],
  ['POST me/connectors/c/remove-planning/', modifying(removeConnectorPlanning, { connectorId: 'c' }),
    null, ({ store }) => store.collections.get('connectors').getEntity('c'), { syncStatus: 'unsyncing' }],
])('%s is sent, and its answer taken', checkExchange);
