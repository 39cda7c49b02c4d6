import { expect, test } from 'vitest';
import { aMember, aProject, aTask, aUser, emma, signedIn, world } from '@/testing/signedIn';
import { loadAll } from '../bookkeeping/workspace.fixtures';
import { getProjectWhenTimelogs, getProjectWhoTimelogs } from './timelogReports.records';

const tom = aUser();
const anna = aMember({ name: 'Anna' });
const tomHere = aMember({ name: 'Tom Okafor', user: tom.id });
const paint = aTask({
  members: [anna, tom],
  timelogs: [
    { who: anna, unit: 'd', estimated: 8 },
    { who: anna, unit: 'd', periodType: 'd', periodDate: '2024-03-05', achieved: 2 },
    { who: tom, unit: 'd', estimated: 4 },
  ],
});
const done = aTask({ name: 'Buy paint', members: [anna], completion: 100 });
const house = aProject({ members: [anna, tom].map((who) => ({ who, level: 2 })), tasks: [done, paint] });
const ship = aProject({ name: 'Ship', members: [{ who: anna, level: 2 }] });

async function open() {
  const { app } = await signedIn(world({ users: [tom], members: [anna, tomHere], projects: [house, ship] }));
  await loadAll(app, true);
  app.store.collections.get('members').setEntity({ id: tomHere.id, tags: [{ id: 'crew', name: 'Crew' }] });
  return app;
}

test('each member has one entry, with their projects and their own time on the tasks', async () => {
  const app = await open();
  const { formattedAssignedMembers } = app.select(getProjectWhoTimelogs({ projectIds: [house.id, ship.id] }));
  const timelogs = [{ periodDate: '2024-03-05' }, { computedEstimated: 8 }];
  expect(formattedAssignedMembers).toMatchObject([
    { id: emma.member, projects: [{ tasks: [] }, { tasks: [] }] },
    {
      id: anna.id,
      projects: [
        { tasks: [{ id: paint.id, timelog: { achieved: 2, remaining: 6 }, timelogs }, { id: done.id }] },
        { name: 'Ship', tasks: [] },
      ],
    },
    { id: tomHere.id, projects: [{ tasks: [{ timelog: { achieved: null, remaining: 4 } }] }] },
  ]);
});

test.each([
  [{}, ['Anna', 'Tom Okafor'], 12],
  [{ memberFilters: [anna.id, tomHere.id] }, ['Anna'], 8],
  [{ memberUserFilters: [tom.id] }, ['Tom Okafor'], 4],
  [{ groupFilters: ['crew'] }, ['Tom Okafor'], 4],
  [{ memberFilters: ['withoutMember'], groupFilters: ['crew'] }, [], null],
  [{ memberFilters: ['withoutMember', 'withMember'] }, ['Anna', 'Tom Okafor'], 12],
])('the filters %o keep %o and their time', async (filters, names, estimated) => {
  const app = await open();
  const { project } = app.select(
    getProjectWhenTimelogs({ projectId: house.id, projectIds: [ship.id], ...filters }),
  );
  expect(project?.tasks).toMatchObject([
    { assignedMembers: names.map((name) => ({ name })), timelog: { estimated } },
    { id: done.id },
  ]);
});
