import { expect, test } from 'vitest';
import { signedIn, world } from '@/testing/signedIn';
import {
  fetchConnectors,
  getConnectors,
  importConnectorProjects,
  refetchConnector,
  removeSubscriptionToConnector,
  syncConnectorCalendar,
  unsyncConnectorCalendar,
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
