import { expect, test } from 'vitest';
import type { Timelog } from '@/data/model/server';
import { aMember, aProject, aTask, effectiveIdOf, emma, signedIn, world } from '@/testing/signedIn';
import { updateMemberTasksTimelogs } from './memberTimelogs';
import { fetchWorkspace } from './workspace.records';

const anna = aMember();
const paint = aTask();
const house = aProject({ members: [{ who: anna, level: 2 }], tasks: [paint] });

const timelog = (id: string, who: typeof anna | typeof emma, periodDate: string | null) =>
  ({ id, taskId: paint.id, memberId: effectiveIdOf(who), periodDate, unit: 'h' }) as Required<Timelog>;

const known = [
  timelog('global', emma, null),
  timelog('february', emma, '2026-02-27'),
  timelog('march', emma, '2026-03-02'),
  timelog('of-anna', anna, '2026-03-02'),
];
const march = { start: '2026-03-01', finish: '2026-03-31' };

test.each([
  { says: 'of a month', given: ['new'], days: march, left: ['global', 'february', 'of-anna', 'new'] },
  { says: 'that a month is empty', given: [], days: march, left: ['global', 'february', 'of-anna'] },
  { says: 'of all time', given: ['new', 'newer'], days: undefined, left: ['of-anna', 'new', 'newer'] },
])('an answer $says replaces what it speaks for', async ({ given, days, left }) => {
  const { app } = await signedIn(world({ members: [anna], projects: [house] }));
  await app.fetch(fetchWorkspace());
  const { store } = app;
  const tasks = store.collections.get('tasks');
  store.collections.get('taskTimelogs').setEntities(known);
  tasks.setEntity({ id: paint.id, project: house.id, timelogsIds: ['lost', ...known.map(({ id }) => id)] });
  const timelogs = given.map((id) => timelog(id, emma, '2026-03-03'));
  updateMemberTasksTimelogs(store, emma.member, [{ id: paint.id }], timelogs, days);
  expect(tasks.getEntity(paint.id)).toMatchObject({ timelogsIds: left, assignedMembersIds: [emma.member] });
});
