import { expect, test } from 'vitest';
import { signedIn, world } from '@/testing/signedIn';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import {
  createGlobalDashboardItem,
  deleteGlobalDashboardItem,
  fetchGlobalDashboardItem,
  fetchGlobalDashboardItems,
  fetchGlobalDashboardOneProject,
  moveGlobalDashboardItem,
  selectGlobalDashboardItems,
  updateGlobalDashboardItem,
} from './globalDashboard.records';
import {
  createReportingDashboardItem,
  deleteReportingDashboardItem,
  fetchReportingDashboardItemDataOnDemand,
  fetchReportingDashboardItems,
  selectReportingDashboardItems,
  updateReportingDashboardItem,
} from './reporting.records';

test('global items keep their places when they change, and are stored without their figures', async () => {
  const { app } = await signedIn(world());
  const { answer } = app.standIn();
  answer([{ id: 'a' }, { id: 'b' }, { id: 'c' }]);
  await app.fetch(fetchGlobalDashboardItems());
  answer({ id: 'd', data: [1] });
  await app.modify(createGlobalDashboardItem, {});
  await app.modify(moveGlobalDashboardItem, {
    globalDashboardItem: { globalDashboardItem: { id: 'a' } },
    targetGlobalDashboardItem: { position: 2 },
  });
  answer({ id: 'b', name: 'Yard' });
  await app.modify(updateGlobalDashboardItem, { dashboardItemId: 'b', name: 'Yard' });
  await app.modify(deleteGlobalDashboardItem, { globalDashboardItemId: 'c' });
  const { globalDashboardItems } = app.select(selectGlobalDashboardItems());
  expect(globalDashboardItems).toStrictEqual([{ id: 'b', name: 'Yard' }, { id: 'a' }, { id: 'd' }]);
});

test('reports follow the last listing, and keep the rows that they were saved with, which are not sent', async () => {
  const { app } = await signedIn(world());
  const { answer, sent } = app.standIn();
  const reportingDashboard = [{ id: 'row' } as never];
  answer({ id: 'a' });
  await app.modify(createReportingDashboardItem, { name: 'Hours', reportingDashboard });
  expect(sent).toEqual(['POST dashboard/reporting/ {"name":"Hours"}']);
  for (const listed of ['abcd', 'abc']) {
    answer([...listed].map((id) => ({ id })));
    await app.fetch(fetchReportingDashboardItems());
  }
  answer({ id: 'b', name: 'Costs' });
  await app.modify(updateReportingDashboardItem, { reportingId: 'b', name: 'Costs' });
  await app.modify(deleteReportingDashboardItem, { reportingId: 'c' });
  expect(app.select(selectReportingDashboardItems()).reportingDashboardItems).toMatchObject([
    { id: 'a', reportings: reportingDashboard },
    { id: 'b', name: 'Costs', reportings: [] },
  ]);
});

test('the data of a report is all pages of each model that its options name', async () => {
  const { app } = await signedIn(world());
  app.network.fetch = async (address, init) => {
    const page = new URL(String(address)).searchParams.get('page');
    const { model } = JSON.parse(String(init?.body));
    return Response.json({
      result: { results: [`${model} ${page}`], next: model === 'task' && page === '1' },
    });
  };
  const rows = await app.modify(fetchReportingDashboardItemDataOnDemand, {
    colOptions: ['tasklist.name', 'member', 'label.name'],
    rowOptions: ['task.start', 'task.name', null as never],
  });
  expect(rows).toEqual({ tasklist: ['tasklist 1'], task: ['task 1', 'task 2'] });
});

// biome-ignore format: a table
test.each<Exchange>([
  ['GET dashboard/global/g/', modifying(fetchGlobalDashboardItem, 'g')],
  ['GET me/dashboard/global/g/', modifying(fetchGlobalDashboardOneProject, 'g')],
])('%s is sent, and its answer taken', checkExchange);
