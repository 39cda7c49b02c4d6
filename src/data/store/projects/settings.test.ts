import { expect, test } from 'vitest';
import type { ModifierRecord } from '@/data/manager/records';
import { aProject, emma, signedIn, world } from '@/testing/signedIn';
import { fetchWorkspace } from '../accounts/workspace.records';
import { openWorkspace } from '../bookkeeping/workspace.fixtures';
import { spanOf } from '../tasks/tasks.fixtures';
import { createOffDay, removeOffDay, updateProjectCalendarWeekDay } from './calendar.records';
import { exportProject, removeProjectExport } from './exports.records';
import { createProjectLabel, deleteProjectLabel, updateProjectLabel } from './labels.records';
import { getTaskProject } from './projects.records';
import {
  lockSchedulingProject,
  modifyProjectMetadata,
  modifyProjectSubscriptionCustomValue,
  renameProject,
  updateProjectAssignTaskCreatorByDefault,
  updateProjectDefaultPlanToday,
  updateProjectDefaultReminder,
  updateProjectDefaultTimelogUnit,
  updateProjectDefaultUnit,
  updateProjectDefaultUserReminder,
  updateProjectIcon,
  updateProjectOptions,
  updateProjectTaskCustomFields,
  updateProjectTimelogCustomFields,
  updateProjectTimezone,
  updateProjectType,
} from './settings.records';

const house = aProject({ metadata: { a: '1', b: '2' }, allowCreateTaskLimitedReadonly: true });
const ofHouse = { accountId: emma.account, projectId: house.id };
const housePath = `projects/${house.id}/`;

async function open() {
  const { app, service } = await signedIn(world({ projects: [house] }));
  await app.fetch(fetchWorkspace());
  return { app, service, project: () => app.store.collections.get('projects').getEntity(house.id)! };
}

const settings: [ModifierRecord, given: object, stored?: object][] = [
  [renameProject, { editedProjectName: 'Villa' }, { name: 'Villa' }],
  [updateProjectType, { isPro: false }],
  [updateProjectIcon, { iconUrl: 'https://tidewell.example/house.png', displayIcon: true }],
  [updateProjectAssignTaskCreatorByDefault, { assignTaskCreator: true }],
  [updateProjectDefaultReminder, { defaultReminderOffset: -96 }],
  [updateProjectDefaultUserReminder, { defaultUserReminderOffset: -96 }],
  [updateProjectTimezone, { timezone: 'Asia/Tokyo' }],
  [updateProjectDefaultUnit, { defaultUnit: 'h' }],
  [updateProjectDefaultPlanToday, { defaultPlanToday: true }],
  [updateProjectDefaultTimelogUnit, { defaultTimelogUnit: 'd' }],
  [
    updateProjectOptions,
    { options: { allowCreateTaskReadonly: true } },
    { allowCreateTaskReadonly: true, allowCreateTaskLimitedReadonly: true },
  ],
  [lockSchedulingProject, { newObject: { isSchedulingLocked: true } }, { isSchedulingLocked: true }],
  [updateProjectTaskCustomFields, { customFieldIds: ['f'] }, { taskCustomFields: ['f'] }],
  [updateProjectTimelogCustomFields, { customFieldIds: ['f'] }, { timelogCustomFields: ['f'] }],
];

test.each(settings)(
  '$requestName reaches the service and the store, unless it is refused',
  async (record, given, stored = given) => {
    const { app, service, project } = await open();
    const change = () => app.modify(record, { ...ofHouse, ...given });
    const before = project();
    expect(before).not.toMatchObject(stored);
    app.answer(housePath, null, 400);
    await expect(change()).rejects.toThrow();
    expect(project()).toEqual(before);
    await change();
    expect(project()).toMatchObject(stored);
    expect(service.state.projects.get(house.id)).toMatchObject(stored);
  },
);

test('a lock names the member who has set it', async () => {
  const { app, project } = await open();
  await app.modify(lockSchedulingProject, { ...ofHouse, newObject: { isSchedulingLocked: true } });
  expect(project().schedulingLockedBy).toMatchObject({ id: emma.member });
});

test.each([
  [{ newField: 'c', oldField: 'b' }, 'c=2 a=1'],
  [{ newField: 'a', oldField: 'b' }, 'a=2'],
  [{ newField: 'a' }, 'a= b=2'],
  [{ deletedField: 'a' }, 'b=2'],
  [{ field: 'b', value: '3' }, 'a=1 b=3'],
  [{ field: 'constructor', value: '3' }, 'a=1 b=2'],
])('the change %o of the metadata shows at once as %s', async (metadata, expected) => {
  const { app, project } = await open();
  const shown = () => String(new URLSearchParams(project().metadata)).replaceAll('&', ' ');
  const change = app.modify(modifyProjectMetadata, { ...ofHouse, metadata });
  expect(shown()).toBe(expected);
  await change;
  expect(shown()).toBe(expected);
});

test('a custom value is sent as a list and kept as given, visible at first', async () => {
  const { app, project } = await open();
  const { sent } = app.standIn();
  const set = (change: object) =>
    app.modify(modifyProjectSubscriptionCustomValue, { ...ofHouse, customField: 'f', ...change });
  await set({ customValues: 0, isVisible: false });
  expect(project().subscriptionCustomValues).toMatchObject([{ content: 0, isVisible: true }]);
  await set({ isVisible: false });
  expect(project().subscriptionCustomValues).toMatchObject([{ content: 0, isVisible: false }]);
  expect(sent.map((request) => JSON.parse(request.split(' ')[2]!))).toEqual([
    { customField: 'f', customValues: [0], isVisible: false },
    { customField: 'f', isVisible: false },
  ]);
});

test('the plans of a project that becomes personal are loaded again', async () => {
  const { app, house, paint, settle } = await openWorkspace();
  await app.modify(updateProjectType, {
    accountId: emma.account,
    projectId: house.id,
    isPro: false,
  });
  await settle();
  expect(app.store.collections.get('tasks').getEntity(paint.id)?.isAnytime).toBe(true);
});

test('tasks follow the working time of their project, and so do their successors', async () => {
  const { app, house, paint, hang, compare } = await openWorkspace();
  const projectId = house.id;
  const tasks = app.store.collections.get('tasks');
  const plans = () => tasks.getEntities([paint.id, hang.id]).map((task) => `${spanOf(task)}: ${task.length}`);
  const before = plans();
  app.answer('calendar/0/', null, 400);
  const refused = app.modify(updateProjectCalendarWeekDay, {
    projectId,
    weekday: 0,
    newTimeblocks: [],
  });
  expect(plans()).toEqual(['03-04 to 03-06: 1', '03-06 to 03-08: 2']);
  await expect(refused).rejects.toThrow();
  expect(plans()).toEqual(before);

  await app.modify(createOffDay, { projectId, date: '2024-03-04' });
  await app.modify(createOffDay, { projectId, date: '2024-03-05' });
  expect(plans()).toEqual(['03-04 to 03-07: 1', '03-07 to 03-09: 2']);
  await app.modify(removeOffDay, { projectId, date: '2024-03-04' });
  expect(plans()).toEqual(['03-04 to 03-07: 2', '03-07 to 03-09: 2']);
  const { here, there } = await compare();
  expect(here).toEqual(there);
});

test('a hidden or deleted label leaves its tasks, and is back on them after a refusal', async () => {
  const { app, house, paint } = await openWorkspace();
  const urgent = { projectId: house.id, labelId: 'urgent' };
  const onTask = () => app.store.collections.get('tasks').getEntity(paint.id)?.labelsIds;
  const labels = () => app.select(getTaskProject(house.id)).projectLabels;
  app.answer('labels/urgent/', null, 400);
  const refused = app.modify(updateProjectLabel, { ...urgent, isVisible: false });
  expect(onTask()).toEqual([]);
  expect(labels()).toMatchObject([{ name: 'Urgent', isVisible: false }]);
  await expect(refused).rejects.toThrow();
  expect(onTask()).toEqual(['urgent']);

  await app.modify(createProjectLabel, { projectId: house.id, name: 'Late', color: '0056FF' });
  await app.modify(deleteProjectLabel, urgent);
  expect(onTask()).toEqual([]);
  expect(labels()).toMatchObject([{ name: 'Late', isVisible: true }]);
});

test('a connector lists an exported project once, last, with how far it is', async () => {
  const { app, project } = await open();
  const { collections } = app.store;
  const param = { projectId: house.id, providerId: 'c1' };
  const entries = [house.id, 'ship'].map((projectId) => ({ projectId, syncStatus: 'finished' as const }));
  const externalProviders = [{ provider: 'c1', externalResources: [] }];
  collections.get('connectors').setEntity({ id: 'c1', name: 'google', projects: entries });
  collections.get('projects').setEntity({ id: house.id, externalProviders });
  const listed = () => collections.get('connectors').getEntity('c1')?.projects;
  app.answer('connectors/', null);
  await app.modify(exportProject, param);
  expect(listed()).toEqual([entries[1], { projectId: house.id, syncStatus: 'started' }]);
  for (const status of [200, 404]) {
    app.answer('connectors/c1/', null, status);
    await app.modify(removeProjectExport, param);
    expect(listed()).toEqual([entries[1], { projectId: house.id, syncStatus: 'unsyncing' }]);
    expect(project().externalProviders).toEqual([]);
  }
});
