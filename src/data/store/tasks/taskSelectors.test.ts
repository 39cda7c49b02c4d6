import { expect, test } from 'vitest';
import { aMember, aProject, aTask, aTasklist, emma, signedIn, world } from '@/testing/signedIn';
import { fetchWorkspace } from '../accounts/workspace.records';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import { fetchCurrentProject } from '../projects/currentProject.records';
import { renameTask } from './fields.records';
import {
  getAllTaskActions,
  getMainTimelogsUnitByMember,
  getProjectTasks,
  getProjectTasksIds,
  getReceivedTaskHistory,
  getTask,
  getTaskLabels,
  getTaskTasklist,
  getTaskTimelog,
  getTaskTimelogs,
} from './taskSelectors.records';
import { fetchTask, fetchTaskOnDemand } from './tasks.records';

const anna = aMember({ name: 'Anna Berg' });
const onDay = (day: number, estimated: number, achieved: number | null) =>
  ({ unit: 'd', periodType: 'd', periodDate: `2024-03-0${day}`, estimated, achieved }) as const;
const red = { id: 'red', name: 'Urgent', color: 'EA006B', isVisible: true };
const paint = aTask({
  members: [anna, emma],
  timelogs: [
    { who: anna, ...onDay(4, 4, null) },
    { who: anna, ...onDay(5, 8, 2) },
    { who: emma, ...onDay(4, 4, 4) },
    { who: emma, unit: 'd', estimated: 12, remaining: 8 },
  ],
  comments: ['Looks good'],
  actions: ['Buy paint'],
  labels: [red.id],
});
const todo = aTasklist({ tasks: [aTask({ name: 'Hang pictures' }), paint] });
const house = aProject({ members: [{ who: anna, level: 2 }], tasklists: [todo], labels: [red] });
const ofTask = { projectId: house.id, taskId: paint.id };

const open = async () => {
  const { app } = await signedIn(world({ members: [anna], projects: [house] }));
  await app.fetch(fetchWorkspace());
  await app.fetch(fetchCurrentProject({ projectId: house.id }));
  await app.fetch(fetchTask(ofTask));
  return app;
};

test('the detail of a task tells who works on it, how long, and who said what', async () => {
  const app = await open();
  expect(app.select(getTask(ofTask))).toMatchObject({
    task: { id: paint.id },
    assignedMembers: [
      {
        name: 'Anna Berg',
        isUser: false,
        isAccountMember: true,
        timelog: { estimated: 12, achieved: 2, remaining: null },
        timelogs: [{ periodDate: '2024-03-04' }, { periodDate: '2024-03-05' }],
      },
      { isUser: true, isAccountMember: true, timelog: { estimated: 12, remaining: 8 } },
    ],
    actions: [{ name: 'Buy paint' }],
    comments: [{ text: 'Looks good', createdByMember: { relatedUser: { id: emma.id } } }],
    attachments: [],
    labels: [red],
    meeting: null,
  });
  expect(app.select(getTaskLabels(ofTask))).toEqual({ labels: [red] });
  expect(app.select(getTask({ ...ofTask, taskId: 'gone' }))).toEqual({
    task: undefined,
    assignedMembers: [],
    actions: [],
    comments: null,
    attachments: null,
    labels: [],
    meeting: null,
  });
});

test('the tasks of a project stay the same objects as long as nothing about them changes', async () => {
  const app = await open();
  const before = app.select(getProjectTasks(ofTask)).tasks;
  await app.modify(renameTask, { ...ofTask, newTaskName: 'Varnish' });
  const after = app.select(getProjectTasks(ofTask)).tasks;
  expect(after.map(({ name }) => name)).toEqual(['Hang pictures', 'Varnish']);
  expect(after[0]).toBe(before[0]);
});

test('a task is found with its list, and with its time in another unit', async () => {
  const app = await open();
  expect(app.select(getTaskTasklist(ofTask)).tasklist?.id).toBe(todo.id);
  const inDays = app.select(getTaskTimelog(ofTask)).task?.timelog;
  const inHours = app.select(getTaskTimelog({ ...ofTask, unit: 'h' })).task?.timelog;
  expect(inDays).toMatchObject({ estimated: 12, achieved: 6, remaining: 8 });
  expect(inHours).toMatchObject({ estimated: 96, achieved: 48, remaining: 64 });
});

test('events name their authors, as members of the account where they are known', async () => {
  const app = await open();
  const { collections } = app.store;
  collections.get('historyEvents').setEntities([
    { id: 'a', who: 'Emma', whoId: emma.id, what: 'task', eventId: 1, when: '' },
    { id: 'b', who: 'Tom Okafor', whoId: 'tom', what: 'task', eventId: 10, when: '' },
  ]);
  collections.get('tasks').setEntity({ id: paint.id, receivedTaskHistoryIds: ['a', 'b'] });
  const { receivedTaskHistory } = app.select(getReceivedTaskHistory(ofTask));
  expect(receivedTaskHistory).toMatchObject([{ who: { id: emma.member } }, { who: { name: 'Tom Okafor' } }]);
});

// biome-ignore format: a table
test.each<Exchange>([
  ['GET projects/p/tasks/t/', modifying(fetchTaskOnDemand, { projectId: 'p', taskId: 't' }),
    { id: 't', actions: [{ id: 'a' }], assignedMembers: [{ id: 'm', timelogs: [
      { id: 'all', unit: 'h', periodType: null },
      { id: 'day', unit: 'h', periodType: 'd', periodDate: '2024-03-08' },
    ] }] },
    (app) => ({
      ...app.select(getProjectTasksIds({ projectId: 'p' })),
      ...app.select(getTaskTimelogs({ taskId: 't' })),
      ...app.select(getAllTaskActions()),
      ...app.select(getMainTimelogsUnitByMember({ memberId: 'm' })),
    }),
    { projectTasksIds: ['t'], taskActions: [{ id: 'a' }], timelogs: [{ id: 'all' }, { id: 'day', maxPlan: 32 }], mainTimelogsUnit: [{ id: 'all', unit: 'h' }] }],
])('%s is sent, and its answer taken', checkExchange);
