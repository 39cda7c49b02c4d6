import { expect, test } from 'vitest';
import { D, office } from '@/data/time/time.fixtures';
import { applyPlanningMode, type PlanLink } from './plan';
import { restoreLinks } from './restoreLinks';
import { aLink, aTask, spanOf } from './rules.fixtures';

// Planned before Wednesday, 13 March, became an off day: `a` ended on the 14th then.
const tasks = [
  aTask('a', D('03-12'), 2),
  aTask('b', D('03-14'), 1),
  aTask('c', D('03-15'), 1),
  aTask('d', D('03-20'), 1),
];

test.each<[string, PlanLink[], Record<string, string>]>([
  ['links that hold move nothing', [aLink('a>c'), aLink('c>d')], {}],
  [
    'successors make room, as far as they are in the way',
    [aLink('c>d'), aLink('b>c'), aLink('a>b')],
    { b: '03-15 to 03-16', c: '03-18 to 03-19' },
  ],
  ['a frozen lag has its length again', [aLink('a>d', 1)], { d: '03-18 to 03-19' }],
])('%s', (_, links, moved) => {
  const plan = { tasks: tasks.map((task) => applyPlanningMode(task, office)), links, workHours: office };
  expect(Object.fromEntries(restoreLinks(plan).map((task) => [task.id, spanOf(task)]))).toEqual(moved);
});
