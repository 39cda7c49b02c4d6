/*
 * Checks the global search through the service with one small world, seen by two readers. The
 * query is written without accents while most names carry them, in differing case. Emma gets the
 * full set of hits; Tom, a member of one project, gets fewer, which shows that the rights are
 * applied before the hits are counted.
 */
import { expect, test } from 'vitest';
import { createService } from '../service';
import { aMember, aProject, as, aTask, aTasklist, aUser, emma, world } from '../testing';

const tom = aUser();
/**
 * A comment text is stored as JSON blocks; the search should answer with the two texts joined by a
 * line break.
 */
const rich = JSON.stringify({ blocks: [{ text: 'Wash the façade' }, { text: 'twice' }] });

test('finds seven kinds of things without regard to case and accents, in what the reader sees', async () => {
  const task = aTask({ name: 'Facade, 50%/m²', comments: [rich], actions: ['Paint façade'] });
  const secret = aTask({ name: 'Façade', isConfidential: true });
  const home = aProject({
    name: 'FAÇADE',
    members: [{ who: tom, level: 2 }],
    tasklists: [aTasklist({ name: 'facades', tasks: [task, secret] })],
  });
  const other = aProject({ name: 'Façade of Emma' });
  const members = [aMember({ name: 'Façade Ltd' })];
  const service = createService({ world: world({ users: [tom], members, projects: [home, other] }) });
  const find = async (query: string, user = emma) =>
    (await as(service, user).get(`global/search/${query}`)).result;
  // The order of the kinds is compared too, so it must stay the order of the keys in the search
  // answer.
  const counts = (found: object) => Object.entries(found).map(([kind, hits]) => `${kind} ${hits.length}`);

  const found = await find('facade/');
  expect(counts(found)).toEqual([
    'members 1',
    'projects 2',
    'tasklists 1',
    'tasks 2',
    'actions 1',
    'comments 1',
    'attachments 0',
  ]);
  expect(found.comments[0]).toMatchObject({
    currentText: 'Wash the façade\ntwice',
    task: { id: task.id, project: { id: home.id } },
  });
  // Tom loses the member, Emma's other project and the confidential task, so two tasks become one.
  expect(counts(await find('facade/', tom)).slice(0, 4)).toEqual([
    'members 0',
    'projects 1',
    'tasklists 1',
    'tasks 1',
  ]);
  expect((await find(`facade/?projects=${other.id}`)).tasks).toEqual([]);
  // The slash and the percent sign belong to the query here, so they are encoded to keep them out
  // of the path. The capital M still finds m².
  expect((await find(`${encodeURIComponent('50%/M²')}/`)).tasks).toHaveLength(1);
});
