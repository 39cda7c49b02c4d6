import { expect, it, test } from 'vitest';
import type { Id } from '@/data/model/server';
import { aMember, aProject, aTask, aTasklist, emma, signedIn, world } from '@/testing/signedIn';
import { fetchWorkspace } from '../accounts/workspace.records';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import { fetchCurrentProject } from '../projects/currentProject.records';
import {
  createDependency,
  moveGanttTask,
  moveGanttWhatTask,
  moveProject,
  removeDependency,
  updateFrozenDependency,
} from './gantt.records';
import { getCrossProjectGantt, getGantt } from './ganttSelectors.records';
import * as versions from './ganttVersions.records';
import { updateTaskDuration } from './planning.records';
import { planned, spanOf } from './tasks.fixtures';
import { fetchTask } from './tasks.records';

async function open() {
  const anna = aMember({ name: 'Anna' });
  const timelogs = ['04', '05', '06'].map((day) => ({
    who: emma,
    unit: 'd' as const,
    periodDate: `2024-03-${day}`,
    estimated: 4,
  }));
  const a = aTask({ name: 'a', ...planned('03-04', '03-07', 3), members: [emma], timelogs });
  const b = aTask({ name: 'b', ...planned('03-05', '03-06', 1), members: [anna] });
  const c = aTask({ name: 'c', ...planned('03-12', '03-13', 1), isAnchor: true });
  const list = aTasklist({ tasks: [a, b, c, aTask({ name: 'd' })] });
  const house = aProject({ tasklists: [list], members: [{ who: anna, level: 2 }] });
  const garden = aProject({ name: 'Garden' });
  const folder = { id: 'home', name: 'Home', projects: [house] };
  const { app, service } = await signedIn(world({ members: [anna], folders: [folder], projects: [garden] }));
  const projectId = house.id;
  await app.fetch(fetchWorkspace());
  for (const { id } of [house, garden]) await app.fetch(fetchCurrentProject({ projectId: id }));
  const get = ({ id }: { id: Id }) => app.store.collections.get('tasks').getEntity(id)!;
  return {
    app,
    service,
    projectId,
    garden,
    list,
    a,
    b,
    c,
    get,
    gantt: () => app.select(getGantt(projectId)),
  };
}

test('a link pushes, limits and, once frozen, takes along, until it is removed', async () => {
  const { app, projectId, a, b, c, get, gantt } = await open();
  await app.modify(createDependency, { projectId, taskFrom: a.id, taskTo: b.id });
  expect(spanOf(get(b))).toBe('03-07 to 03-08');
  await expect(app.modify(createDependency, { projectId, taskFrom: b.id, taskTo: a.id })).rejects.toThrow();

  const { result } = await app.modify(createDependency, { projectId, taskFrom: b.id, taskTo: c.id });
  expect(get(a).gantt.maxFinish?.date).toBe('2024-03-11');
  await app.modify(updateFrozenDependency, { projectId, linkId: result.id, isFrozen: true });
  expect(gantt().links).toMatchObject([{ frozenLength: null }, { frozenLength: 2, frozenUnit: 'd' }]);
  expect(get(b).gantt.minFinish?.date).toBe('2024-03-08');

  await app.modify(removeDependency, { projectId, linkId: result.id });
  expect([get(a).gantt.maxFinish, get(b).gantt.minFinish, get(b).gantt.successors]).toEqual([null, null, []]);
  expect(gantt().links).toHaveLength(1);
});

it.each([
  [0, 2, 'bcad'],
  [3, 1, 'adbc'],
])('the task at %i takes the place of the one at %i, unless that is refused', async (from, to, expected) => {
  const { app, projectId, list, get, gantt } = await open();
  const { tasks } = gantt();
  const names = (ids: Id[] = []) => ids.map((id) => get({ id }).name).join('');
  const move = {
    projectId,
    moveFrom: { task: tasks[from]!, tasklist: list },
    moveTo: { task: tasks[to]!, position: to },
  };
  const order = () => names(gantt().tasks.map(({ id }) => id));

  app.answer(`${move.moveFrom.task.id}/`, null, 400);
  const refused = app.modify(moveGanttTask, move);
  expect(order()).toBe(expected);
  await expect(refused).rejects.toThrow();
  expect(order()).toBe('abcd');

  await app.modify(moveGanttTask, move);
  await app.fetch(fetchCurrentProject({ projectId }));
  expect(order()).toBe(expected);

  app.store.collections
    .get('tasklists')
    .setEntity({ id: list.id, ganttWhatTasksIds: tasks.map(({ id }) => id) });
  await app.modify(moveGanttWhatTask, move);
  expect(names(gantt().tasklists[0]!.ganttWhatTasksIds)).toBe(expected);
});

it.each([
  [1, '03-05 to 03-08', ['03-05', '03-07']],
  [7, '03-11 to 03-14', ['03-11', '03-13']],
  [0, '03-04 to 03-07', ['03-04', '03-05', '03-06']],
])('in a project that moves by %i days no task keeps its old days', async (daysCount, span, days) => {
  const { app, projectId, a, get, gantt } = await open();
  await app.fetch(fetchTask({ projectId, taskId: a.id }));
  await app.modify(moveProject, { projectId, daysCount, moveStart: true, deadline: '2024-03-05' });
  expect(spanOf(get(a))).toBe(span);
  expect(
    gantt()
      .tasks[0]!.timelogs.map(({ periodDate }) => periodDate?.slice(5))
      .sort(),
  ).toEqual(days);
});

test('an opened task has all of its planned time again after its project has moved', async () => {
  const { app, projectId, a, get } = await open();
  await app.fetch(fetchTask({ projectId, taskId: a.id }));
  const { timelog: whole } = get(a);
  await app.modify(moveProject, { projectId, daysCount: 7, moveStart: true, deadline: '2024-03-11' });
  await expect.poll(() => get(a).timelog, { timeout: 10_000 }).toEqual(whole);
});

test('the plans of several projects name each person once', async () => {
  const { app, projectId } = await open();
  const { projects, projectsMembers, projectsAssignedMembers } = app.select(getCrossProjectGantt());
  expect(projects).toHaveLength(2);
  expect(projectsMembers.map(({ relatedUser, firstProjectId }) => [!!relatedUser, firstProjectId])).toEqual([
    [false, projectId],
    [true, projects[1]!.id],
  ]);
  expect(projectsAssignedMembers).toHaveLength(2);
  expect(app.select(getCrossProjectGantt({ parentItemId: 'home' })).projects).toMatchObject([
    { id: projectId },
  ]);
  expect(app.select(getGantt('unknown'))).toEqual({ tasks: [], links: [], tasklists: [] });
});

test('versions of a plan are loaded, made, renamed, copied, followed and deleted', async () => {
  const { app, projectId, b } = await open();
  const version = (id: Id) => ({ id, name: id, project: projectId, createdBy: emma.id });
  const schedule = (planVersion: Id, length: number) => ({
    id: `b in ${planVersion}`,
    planVersion,
    task: b.id,
    length,
  });
  const shown = () => app.select(versions.getGanttVersions({ projectId })).ganttVersions;
  const selected = () => app.select(versions.getTasksSchedulingVersion({ projectId })).tasksScheduling;
  const first = { projectId, ganttVersionId: 'first' };
  const { fetch } = app.network;
  const answerWith = (more: object) => {
    app.network.fetch = async (...call) => {
      app.network.fetch = fetch;
      return Response.json({ ...(await (await fetch(...call)).json()), ...more });
    };
  };

  app.answer('gantt-version/', [version('first')]);
  await app.fetch(versions.fetchGanttVersions({ projectId }));
  app.answer('gantt-version/', version('second'));
  await app.modify(versions.createGanttVersion, { projectId, name: 'second' });
  app.answer('first/', null);
  await app.modify(versions.renameGanttVersion, { ...first, name: 'Offer' });
  expect(shown()).toMatchObject([
    { name: 'Offer', createdBy: { relatedUser: { id: emma.id } } },
    { name: 'second' },
  ]);

  app.answer('task-scheduling/', [schedule('first', 1)]);
  await app.fetch(versions.fetchTasksSchedulingVersion(first));
  answerWith({ extraData: { tasksSchedulingGap: [schedule('first', 2)] } });
  await app.modify(updateTaskDuration, { projectId, taskId: b.id, newLength: 2 });
  expect(selected()).toEqual([schedule('first', 2)]);

  answerWith({ result: [schedule('copy', 2)], impactedItems: { ganttVersion: version('copy') } });
  await app.modify(versions.duplicateTaskSchedulingVersion, first);
  app.answer('first/', null);
  await app.modify(versions.deleteGanttVersion, first);
  expect([shown().map(({ id }) => id), selected()]).toEqual([['second', 'copy'], [schedule('copy', 2)]]);
  await app.modify(versions.cleanProjectTasksSchedulingVersion, { projectId });
  expect(selected()).toEqual([]);
});

// biome-ignore format: a table
test.each<Exchange>([
  ['GET projects/p/gantt-version/g/task-scheduling/', modifying(versions.fetchTasksSchedulingVersionOnDemand, { projectId: 'p', ganttVersionId: 'g' }),
    [{ id: 's', planVersion: 'g' }], (app) => app.select(versions.getTasksSchedulingVersion({ projectId: 'p' })), { tasksScheduling: [{ id: 's' }] }],
])('%s is sent, and its answer taken', checkExchange);
