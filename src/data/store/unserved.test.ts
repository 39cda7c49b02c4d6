import { expect, test } from 'vitest';
import type { ModifierRecord } from '@/data/manager/records';
import { CollectionKeys } from '@/data/model';
import { aMember, aProject, aTask, aTasklist, emma, signedIn, world } from '@/testing/signedIn';
import * as accountCalendar from './accounts/accountCalendar.records';
import { importPlanner, importProjects } from './accounts/accountSettings.records';
import { fetchAccountMembersTasks, getAccountCalendarExport } from './accounts/agenda.records';
import * as buzzFilters from './accounts/buzzFilters.records';
import * as buzzs from './accounts/buzzs.records';
import * as connectors from './accounts/connectors.records';
import * as tiles from './accounts/customDashboard.records';
import { fetchGlobalDashboardItem, fetchGlobalDashboardOneProject } from './accounts/globalDashboard.records';
import * as buzzSettings from './accounts/memberBuzzSettings.records';
import { fetchAccountMemberCalendar, getMemberWorkHours } from './accounts/memberCalendars.records';
import * as organisation from './accounts/organisationParts.records';
import * as widgets from './accounts/personalDashboard.records';
import { fetchWorkspace } from './accounts/workspace.records';
import { modifying } from './exchanges.fixtures';
import { idsOf } from './idLists';
import { fetchProjectAttachment } from './projects/attachments.records';
import { fetchCurrentProject } from './projects/currentProject.records';
import * as projectExports from './projects/exports.records';
import { renameItem, updateItemColor } from './projects/itemChanges.records';
import { updateProjectLabel } from './projects/labels.records';
import * as publicLinks from './projects/publicLinks.records';
import { lockSchedulingProject } from './projects/settings.records';
import { renameTasklist } from './projects/tasklists.records';
import * as templates from './projects/templates.records';
import * as workflows from './projects/workflows.records';
import { updateAction } from './tasks/actions.records';
import { getAttachmentContent } from './tasks/attachments.records';
import * as comments from './tasks/comments.records';
import { updateTaskCompletion, updateTaskIsImportant } from './tasks/completion.records';
import * as taskConnectors from './tasks/connectors.records';
import { updateSeenTask, updateTaskIsConfidential } from './tasks/fields.records';
import { renameGanttVersion } from './tasks/ganttVersions.records';
import { deleteMeeting } from './tasks/meetings.records';
import { replaceAssignedMember } from './tasks/members.records';
import { fetchTask } from './tasks/tasks.records';
import { createTempTimelog, getTempTimelogs, updateGlobalTimelogs } from './tasks/timelogs.records';
import { updateTaskWorkflow, updateTaskWorkflowState } from './tasks/workflow.records';

// The records that no screen runs. The local service knows few of their requests, so the tests answer.

const anna = aMember({ id: 'm' });
const paint = aTask({ id: 't', comments: ['White'], actions: ['Buy'] });
const house = aProject({ id: 'p', tasklists: [aTasklist({ id: 'l', tasks: [paint] })] });
const projectId = house.id;
const ofTask = { projectId, taskId: paint.id };
const ofMember = { accountId: emma.account, memberId: anna.id };
const ofVersion = { projectId, workflowId: 'w', versionId: 'v' };
const account = `accounts/${emma.account}`;
const march = { start: '2024-03-01', finish: '2024-03-31' };
const file = { uri: '', name: 'plan.txt', type: 'text/plain', file: new File([''], 'plan.txt') };

async function open() {
  const { app } = await signedIn(world({ members: [anna], projects: [house] }));
  await app.fetch(fetchWorkspace());
  await app.fetch(fetchCurrentProject({ projectId }));
  await app.fetch(fetchTask(ofTask));
  const { collections } = app.store;
  return { app, collections, getTask: () => collections.get('tasks').getEntity(paint.id)!, ...app.standIn() };
}

const running = <Raw>(record: ModifierRecord<string, Raw>, param: NoInfer<Raw>) =>
  [record.requestName, modifying(record, param)] as const;

test.each([
  [
    ...running(comments.createCommentAttachment, { ...ofTask, file }),
    'POST projects/p/tasks/t/comments/attachments/',
  ],
  [
    ...running(getAttachmentContent, { ...ofTask, attachmentId: 'a' }),
    'GET projects/p/tasks/t/attachments/a/',
  ],
  [...running(fetchProjectAttachment, { projectId, attachmentId: 'a' }), 'GET projects/p/attachments/a/'],
  [
    ...running(taskConnectors.syncTaskWithConnector, { ...ofTask, providerId: 'c' }),
    'POST projects/p/tasks/t/connectors/ {"provider":"c"}',
  ],
  [
    ...running(taskConnectors.unSyncTaskWithConnector, { ...ofTask, externalTaskId: 'x' }),
    'DELETE projects/p/tasks/t/connectors/x/',
  ],
  [...running(projectExports.getProjectsTimelogsExport, undefined), 'GET projects/export-timelogs/'],
  [...running(projectExports.getProjectTimelogsExport, { projectId }), 'GET projects/p/export-timelogs/'],
  [
    ...running(projectExports.getProjectMemberTimelogs, { projectId, memberId: 'm', ...march }),
    'GET projects/p/members/m/timelogs/?start=2024-03-01&finish=2024-03-31',
  ],
  [
    ...running(getAccountCalendarExport, { ...ofMember, ...march }),
    `GET ${account}/members/m/timelogs/export-ical/?start=2024-03-01&finish=2024-03-31`,
  ],
  [
    ...running(publicLinks.fetchPublicProjectOnDemand, { publicProjectId: 'k' }),
    'GET public-link/project/?link=k',
  ],
  [...running(publicLinks.fetchPublicTasksOnDemand, { publicProjectId: 'k' }), 'GET public-link/?link=k'],
  [
    ...running(publicLinks.fetchPublicTaskOnDemand, { publicProjectId: 'k', taskId: 't' }),
    'GET public-link/t/task/?link=k',
  ],
  [...running(workflows.fetchWorkflow, ofVersion), 'GET projects/p/workflows/w/'],
  [...running(workflows.fetchWorkflowVersion, ofVersion), 'GET projects/p/workflows/w/versions/v/'],
  [
    ...running(workflows.updateWorkflowVersion, { ...ofVersion, version: {} }),
    'PATCH projects/p/workflows/w/versions/v/ {}',
  ],
  [...running(fetchGlobalDashboardItem, 'g'), 'GET dashboard/global/g/'],
  [...running(fetchGlobalDashboardOneProject, 'g'), 'GET me/dashboard/global/g/'],
  [...running(importProjects, { file }), `POST ${account}/projects/import/`],
  [
    ...running(importPlanner, { file, checkMembers: true, profileType: 2 }),
    `POST ${account}/projects/import-planner/`,
  ],
  [
    ...running(organisation.createSubscriptionConnector, { subscriptionId: 'o', connectorId: 'c' }),
    'POST shop/subscriptions/o/connectors/ {"provider":"c"}',
  ],
] as const)('%s asks, and leaves the answer to its caller', async (_, run, request) => {
  const { app, sent, answer } = await open();
  const { dataVersion } = app.manager;
  answer({ id: paint.id, name: 'Other' });
  expect(await run(app)).toBeTruthy();
  expect(sent.map((line) => line.replace(' [object FormData]', ''))).toEqual([request]);
  expect(app.manager.dataVersion).toBe(dataVersion);
});

test.each([
  [
    ...running(accountCalendar.applyAccountCalendarToAllProjects, undefined),
    'calendar/apply_to_all_projects',
  ],
  [
    ...running(accountCalendar.applyOffDayToAllProjects, { date: march.start }),
    'apply_offday_to_all_projects',
  ],
  [
    ...running(buzzSettings.applyBuzzSettingOnAllProjects, ofMember),
    'members/m/buzz-settings/apply-projects',
  ],
] as const)('after %s the project in sight is asked for again', async (_, run, path) => {
  const { app, sent } = await open();
  await run(app);
  await new Promise((resolve) => setTimeout(resolve));
  expect(sent[0]).toBe(`POST ${account}/${path}/`);
  expect(sent).toContain('GET projects/p/');
});

const absent = { projectId, taskId: 'x' };

test.each([
  running(updateTaskCompletion, { ...absent, completionRate: 100 }),
  running(updateTaskIsImportant, { ...absent, isImportant: true }),
  running(updateTaskIsConfidential, { ...absent, isConfidential: true }),
  running(updateSeenTask, { ...absent, sectionNames: ['comments'] }),
  running(updateTaskWorkflow, { ...absent, workflow: null }),
  running(updateTaskWorkflowState, { ...absent, data: {} }),
  running(deleteMeeting, { ...absent, meetingId: 'y' }),
  running(taskConnectors.updateTaskConnector, { ...absent, connectorId: 'c' }),
  running(renameTasklist, { projectId, tasklistId: 'x', renameTasklistName: 'New' }),
  running(renameItem, { itemId: 'x', editedFolderName: 'New' }),
  running(updateItemColor, { itemId: 'x', color: 'FF6A00' }),
  running(updateProjectLabel, { projectId, labelId: 'x', name: 'New' }),
  running(renameGanttVersion, { projectId, ganttVersionId: 'x', name: 'New' }),
  running(lockSchedulingProject, { ...ofMember, projectId: 'x', newObject: { isSchedulingLocked: true } }),
  running(projectExports.exportProject, { projectId, providerId: 'x' }),
  running(connectors.exportConnectorPlanning, { connectorId: 'x' }),
  running(organisation.deleteSubscriptionConnector, { subscriptionId: 'o', connectorId: 'x' }),
])('%s makes no entity out of its few fields', async (_, run) => {
  const { app, collections, answer } = await open();
  answer({ id: 'x' });
  await run(app);
  expect(Object.values(CollectionKeys).filter((key) => collections.get(key).includes('x'))).toEqual([]);
});

test("a comment takes its files from the answer, and the token goes to no other host's file", async () => {
  const { app, collections, getTask, answer } = await open();
  const [commentId = ''] = getTask().commentsIds ?? [];
  answer({ id: commentId, attachments: [{ id: 'a' }] });
  await app.modify(comments.updateCommentAttachments, { ...ofTask, commentId, addAttachments: ['a'] });
  expect(collections.get('comments').getEntity(commentId)).toMatchObject({
    text: 'White',
    attachments: [{ id: 'a' }],
  });

  const hasToken: boolean[] = [];
  app.network.fetch = async (_, init) => {
    hasToken.push(new Headers(init?.headers).has('Authorization'));
    return new Response('file');
  };
  for (const host of ['service.example', 'service.example.org']) {
    await app.modify(comments.getTaskCommentAttachment, { url: `http://${host}/a/` });
  }
  expect(hasToken).toEqual([true, false]);
});

test('an action that is changed as a whole is counted, and brings its member to the task', async () => {
  const { app, getTask, answer } = await open();
  const [actionId = ''] = getTask().actionsIds ?? [];
  answer({ id: actionId, name: 'Buy', done: true, member: anna });
  await app.modify(updateAction, { ...ofTask, actionId, done: true, memberId: anna.id });
  expect(getTask()).toMatchObject({ actionDoneCount: 1, assignedMembersIds: [anna.id] });
});

test('a step of a workflow that completes a task takes it among the completed ones', async () => {
  const { app, collections, answer } = await open();
  answer({ id: paint.id, tasklist: 'l', completion: 100 });
  await app.modify(updateTaskWorkflowState, { ...ofTask, data: {} });
  expect(collections.get('tasklists').getEntity('l')).toMatchObject({
    tasksIds: [],
    completedTasksIds: [paint.id],
  });
});

test("an empty day is no task's, and a task's own amounts show at once", async () => {
  const { app, getTask, sent } = await open();
  await app.modify(createTempTimelog, {
    id: 'temp_1',
    memberId: anna.id,
    unit: 'd',
    periodDate: march.start,
  });
  expect(app.select(getTempTimelogs({ tempTimelogsIds: ['temp_1'] })).tempTimelogs).toHaveLength(1);
  expect([sent, getTask().timelogsIds]).toEqual([[], []]);

  app.answer('tasks/t/', null, 400);
  const refused = app.modify(updateGlobalTimelogs, { ...ofTask, estimated: 8 });
  expect(getTask().estimated).toBe(8);
  await expect(refused).rejects.toThrow();
  expect(getTask().estimated).toBeFalsy();
  await expect(app.modify(updateGlobalTimelogs, { ...ofTask, estimated: Number.NaN })).rejects.toThrow(
    'no amount',
  );
});

test("members' tasks join the lists of their projects", async () => {
  const { app, collections, answer } = await open();
  const row = (id: string, project: string) => ({ id, project, tasklist: 'l', completion: 0 });
  answer({ count: 2, next: null, results: [row('new', projectId), row('foreign', 'ship')] });
  await app.modify(fetchAccountMembersTasks, { memberIds: [anna.id] });
  expect(collections.get('tasklists').getEntity('l')?.tasksIds).toEqual([paint.id, 'new']);
});

test("a member's calendar is asked for under the id in the account, and gives the working hours", async () => {
  const { app, sent, answer } = await open();
  const offDay = {
    id: 'off',
    start: { date: march.start, offset: 0, unit: 'd' },
    finish: { date: march.finish, offset: 0, unit: 'd' },
  };
  answer({ id: anna.id, calendar: { days: [] }, offDays: [offDay] });
  await app.modify(fetchAccountMemberCalendar, { memberId: anna.id });
  expect(app.select(getMemberWorkHours({ memberId: anna.id })).memberWorkHours.offDays).toMatchObject([
    { id: 'off' },
  ]);
  answer({ id: emma.member });
  await app.modify(fetchAccountMemberCalendar, { userMemberId: emma.member });
  expect(sent).toEqual([anna.id, emma.member].map((id) => `GET ${account}/members/${id}/calendar/`));
});

test('whole dashboards take the place of the known ones', async () => {
  const { app, answer } = await open();
  const none = { count: 0, next: null, results: [] };
  for (const ids of [
    ['a', 'b'],
    ['c', 'a'],
  ]) {
    answer(ids.map((id) => ({ id, data: none })));
    await app.modify(tiles.modifyDashboardItems);
    answer({ widgets: ids.map((id) => ({ id, tasks: none })) });
    await app.modify(widgets.modifyPersonalDashboardItems);
    expect(idsOf(app.select(tiles.getDashboardItems()).dashboardItems)).toEqual(ids);
    expect(idsOf(app.select(widgets.getPersonalDashboardItems()).personalDashboardItems)).toEqual(ids);
  }
});

test('single buzz settings come and go, and filters of sent buzzes stay apart from the others', async () => {
  const { app, collections, answer } = await open();
  for (const id of ['a', 'b']) {
    answer({ id });
    await app.modify(buzzSettings.addMemberBuzzSetting, { ...ofMember, buzzType: id });
    answer({ id });
    await app.modify(buzzFilters.createNotificationSentBuzzFilter, { name: id, filter: { and: [] } });
  }
  await app.modify(buzzSettings.deleteMemberBuzzSetting, { ...ofMember, buzzId: 'a' });
  await app.modify(buzzFilters.deleteNotificationSentBuzzFilter, { filterId: 'a' });
  expect(collections.get('accounts').getEntity(emma.account)?.buzzSettings).toEqual([{ id: 'b' }]);
  expect(app.select(buzzFilters.selectNotificationSentBuzzFilters()).notificationFilters).toEqual([
    { id: 'b' },
  ]);
  expect(app.select(buzzFilters.selectNotificationFilters()).notificationFilters).toEqual([]);
});

test("an organisation's connector takes its options from the answer", async () => {
  const { app, sent, answer } = await open();
  answer({ id: 'c', options: { syncComments: true } });
  await app.modify(organisation.updateSubscriptionConnectorOptions, {
    subscriptionId: 'o',
    connectorId: 'c',
    syncComments: true,
  });
  expect(sent[0]).toMatch(/^PATCH shop\/subscriptions\/o\/connectors\/c\/\S+ {"syncComments":true}$/);
  expect(app.select(organisation.getSubscriptionConnectors()).connectors).toMatchObject([
    { options: { syncComments: true } },
  ]);
});

test('a member who takes the place of another joins the project', async () => {
  const { app, collections, getTask, answer } = await open();
  answer({ task: { id: paint.id, assignedMembers: [{ ...anna, timelogs: [] }] } });
  await app.modify(replaceAssignedMember, {
    ...ofTask,
    memberId: emma.member,
    member: anna.id,
    profileType: 4,
  });
  expect(getTask().assignedMembersIds).toEqual([anna.id]);
  expect(collections.get('projects').getEntity(projectId)?.members?.at(-1)).toEqual({
    memberId: anna.id,
    permissionId: 4,
  });
});

test('a sent buzz is gone at once, and back in its place after a refusal', async () => {
  const { app, answer } = await open();
  const shown = () => [
    idsOf(app.select(buzzs.getSentBuzzs()).sentBuzzs),
    app.store.root.getEntity().buzzSentCount,
  ];
  answer({ count: 2, next: null, results: [{ id: 'a' }, { id: 'b' }] });
  await app.fetch(buzzs.paginateSentBuzzs());
  app.answer('sent/a/', null, 400);
  const refused = app.modify(buzzs.deleteSentBuzz, { buzzId: 'a' });
  expect(shown()).toEqual([['b'], 1]);
  await expect(refused).rejects.toThrow();
  expect(shown()).toEqual([['a', 'b'], 2]);
});

test("a template's files come and go", async () => {
  const { app, answer } = await open();
  const templateId = 'e';
  answer({ id: 'c', name: 'Houses', templates: [{ id: templateId, attachments: [{ id: 'a' }] }] });
  await app.fetch(templates.fetchTemplateCategory({ category: 'c' }));
  answer({ id: 'b' });
  await app.modify(templates.createTemplateAttachment, { templateId, file });
  await app.modify(templates.deleteTemplateAttachment, { templateId, attachmentId: 'a' });
  expect(app.select(templates.getTemplates({ category: 'c' })).templates).toMatchObject([
    { attachments: [{ id: 'b' }] },
  ]);
});
