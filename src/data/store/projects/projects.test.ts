import { expect, test, vi } from 'vitest';
import { type App, aProject, emma, signedIn, world } from '@/testing/signedIn';
import { getMemberWorkHours } from '../accounts/memberCalendars.records';
import { fetchWorkspace } from '../accounts/workspace.records';
import { checkExchange, type Exchange, fetching, modifying, readRoot } from '../exchanges.fixtures';
import { fetchItemTasksCount } from './itemChanges.records';
import {
  getCrossProjectsNbOfTasksMemoized,
  getFirstProjectItemMemoized,
  getOnlyFolders,
} from './items.records';
import {
  createProject,
  createProjectFromTemplate,
  duplicateProject,
  duplicateProjectAsync,
} from './lifeCycle.records';
import {
  fetchFilteredProjects,
  fetchProjectMemberCalendar,
  fetchProjectMembersCalendars,
  fetchProjects,
  fetchProjectTasksCount,
} from './projectFetchers.records';
import { getAllProjects, getProject } from './projects.records';

const garden = aProject({ name: 'Garden' });
const house = aProject({ name: 'House' });

const openWorkspace = async () => {
  const folders = [
    { id: 'empty', name: 'Empty', projects: [] },
    { id: 'clients', name: 'Clients', projects: [garden] },
  ];
  const { app } = await signedIn(world({ folders, projects: [house] }));
  await app.fetch(fetchWorkspace());
  return app;
};

test('projects of a list name their members, who come beside them', async () => {
  const app = await openWorkspace();
  const { fetch } = app.network;
  app.network.fetch = vi.fn();
  await app.fetch(fetchProjects({ projectIds: [] }));
  expect(app.network.fetch).not.toHaveBeenCalled();

  const member = { id: emma.member, name: 'Emma', relatedUser: { id: emma.id, userMember: emma.member } };
  const permissions = [{ name: 'Write', profileType: 2, members: [emma.member, 'unknown'] }];
  app.network.fetch = async () =>
    Response.json({
      result: [{ id: 'boat', account: emma.account, permissions }],
      impactedItems: { members: [member] },
    });
  await app.fetch(fetchProjects({ projectIds: ['boat'] }));
  expect(app.select(getProject('boat')).project).toMatchObject({
    profileType: 2,
    members: [{ memberId: emma.member, permissionId: 2 }],
  });
  app.network.fetch = fetch;

  const { hasParamChanged } = fetchProjects({});
  expect(hasParamChanged!({ projectIds: ['a', 'b'] }, { projectIds: ['b', 'a'] })).toBe(false);
  expect(hasParamChanged!({ projectIds: ['a', 'b'] }, {})).toBe(true);
});

test('folders are told from projects, and projects found in their folder', async () => {
  const app = await openWorkspace();
  const idsOf = (param?: Parameters<typeof getAllProjects>[0]) =>
    app.select(getAllProjects(param)).allProjects.map(({ id }) => id);
  expect(idsOf({ allEntities: false })).toEqual([garden.id, house.id]);
  expect(idsOf({ allEntities: false, folderId: 'clients' })).toEqual([garden.id]);
  expect(app.select(getOnlyFolders()).folders).toMatchObject([{ id: 'empty' }, { id: 'clients' }]);
  expect(app.select(getFirstProjectItemMemoized()()).firstProjectItem).toMatchObject({ project: garden.id });
});

test('tasks are counted for one project, for a folder and for all projects', async () => {
  const app = await openWorkspace();
  const getAll = () => app.select(getCrossProjectsNbOfTasksMemoized()());
  app.answer(`projects/${garden.id}/tasks-count/`, { count: 5, taskCount: 5, taskDoneCount: 2 });
  await app.modify(fetchProjectTasksCount, garden.id);
  expect(getAll()).toEqual({ nbOfTasks: 5, nbOfTasksDone: 2 });
  app.answer('me/sidebar/items/clients/tasks-count/', { taskCount: 7 });
  await app.modify(fetchItemTasksCount, 'clients');
  expect(app.store.collections.get('items').getEntity('clients')).toMatchObject({
    taskCount: 7,
    taskDoneCount: 0,
  });
  expect(getAll()).toEqual({ nbOfTasks: 5, nbOfTasksDone: 2 });
});

test('a new project works in the time zone of the device, one from a template in that of the service', async () => {
  const app = await openWorkspace();
  const bodies: unknown[] = [];
  app.network.fetch = async (_, init) => {
    bodies.push(JSON.parse(String(init?.body)));
    return Response.json({}, { status: 403 });
  };
  const param = { accountId: emma.account, projectName: 'Boat' };
  await expect(app.modify(createProject, param)).rejects.toThrow();
  await expect(
    app.modify(createProjectFromTemplate, { ...param, createFromTemplateId: 'plan' }),
  ).rejects.toThrow();
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  expect(bodies).toEqual([
    { name: 'Boat', timezone: timeZone },
    { name: 'Boat', template: 'plan' },
  ]);
});

const copy = { projectId: 'p', projectName: 'Copy', withLabels: true };
const copying = 'POST projects/p/duplicate/ {"newName":"Copy","withLabels":true}';
const friday = { date: '2024-03-08', offset: 0, unit: 'd' };
const away = { id: 'm', calendar: { days: [] }, offDays: [{ id: 'off', start: friday, finish: friday }] };
const readTimeOff = (app: App) => app.select(getMemberWorkHours({ memberId: 'm' })).memberWorkHours.offDays;

// biome-ignore format: a table
test.each<Exchange>([
  ['POST projects/filtered/?is_pro=1', modifying(fetchFilteredProjects, { isPro: true })],
  ['GET projects/', fetching(fetchProjects({})), [{ id: 'p', account: emma.account, permissions: [{ profileType: 1, members: [emma.member] }, { profileType: 2, members: null }] }],
    ({ store }) => store.collections.get('projects').getEntity('p'), { profileType: 1, members: [{ memberId: emma.member, permissionId: 1 }] }],
  [copying, modifying(duplicateProjectAsync, copy)],
  [copying, modifying(duplicateProject, copy), { id: 'x', itemId: 'i' }, readRoot, { projectsIds: ['x', 'p'] }],
  [`POST accounts/${emma.account}/projects/ {"name":"New","template":"e"}`,
    modifying(createProjectFromTemplate, { accountId: emma.account, projectName: 'New', createFromTemplateId: 'e' }),
    { id: 'x', itemId: 'i' }, readRoot, { projectsIds: ['x', 'p'] }],
  ['GET projects/p/members/m/calendar/', fetching(fetchProjectMemberCalendar({ projectId: 'p', memberId: 'm' })),
    away, readTimeOff, [{ id: 'off' }]],
  ['POST projects/p/calendars/ {"members":["m"]}', fetching(fetchProjectMembersCalendars({ projectId: 'p', memberIds: ['m'] })),
    [away], readTimeOff, [{ id: 'off' }]],
])('%s is sent, and its answer taken', checkExchange);
