/*
 * Checks which bounds anchored tasks put on the ones linked to them. Named cases on the office
 * calendar compare the bounds of the tasks that are given back, while drawn plans check what has
 * to hold for any links: the order of the input doesn't matter, and a second run finds nothing
 * left to change. Both build their tasks with `applyPlanningMode` first, so that starts and
 * finishes fit the lengths.
 */
import fc from 'fast-check';
import { describe, expect, it, test } from 'vitest';
import { D, H, office } from '@/data/time/time.fixtures';
import { updateAnchorBounds } from './anchorBounds';
import { anyPlan } from './anyPlan.fixtures';
import { applyPlanningMode, type PlanLink, type PlannedTask } from './plan';
import { aLink, aTask } from './rules.fixtures';

const isAnchor = true;
const a = aTask('a', D('03-04'), 3);
const b = aTask('b', D('03-14'), 1);
const c = aTask('c', D('03-19'), 1);
const anchored = (task: ReturnType<typeof aTask>) => ({ ...task, isAnchor });

/**
 * Leaves out the start and finish as well as empty bounds, so a case names just the limits that it
 * expects. A task whose bounds didn't change has no entry at all, which differs from an empty one.
 */
const boundsOf = (tasks: PlannedTask[], links: PlanLink[]) => {
  const plan = { tasks: tasks.map((task) => applyPlanningMode(task, office)), links, workHours: office };
  return Object.fromEntries(
    updateAnchorBounds(plan).map(({ id, gantt: { start: _, finish: __, ...bounds } }) => [
      id,
      Object.fromEntries(Object.entries(bounds).filter(([, bound]) => bound)),
    ]),
  );
};

test('bounds come to an end and are the same in any order, whatever the links', () => {
  fc.assert(
    fc.property(anyPlan, fc.infiniteStream(fc.boolean()), ({ plan }, anchors) => {
      const tasks = plan.tasks.map((task) => ({ ...task, isAnchor: anchors.next().value }));
      const bounded = updateAnchorBounds({ ...plan, tasks });
      // Drawn links may tie the same pair twice with different lags. The map keeps the last link
      // of a pair, so that turning the list round can't change which lags there are. The ids are
      // single digits, so two joined ones stay unambiguous.
      const links = [...new Map(plan.links.map((link) => [link.taskFrom + link.taskTo, link])).values()];
      expect(updateAnchorBounds({ ...plan, tasks: tasks.toReversed(), links: links.toReversed() })).toEqual(
        updateAnchorBounds({ ...plan, tasks, links }),
      );
      const after = tasks.map((task) => bounded.find(({ id }) => id === task.id) ?? task);
      // With the first answer put back into the plan, nothing may change any more: the bounds
      // depend on the times, links and anchors, not on earlier bounds.
      expect(updateAnchorBounds({ ...plan, tasks: after })).toEqual([]);
    }),
    { seed: 1 },
  );
});

// Twelve anchored days, 03-11 to 03-22, reach `next` by way of a predecessor that is tied to them
// by a lag of 0. The latest, 03-22, has to win; the one day of `next` then ends on 03-23, which is
// the limit for `last`.
test('the tightest of many limits is the one that goes on', () => {
  const days = Array.from({ length: 12 }, (_, index) => `03-${index + 11}`);
  const anytime = { isAnytime: true };
  const { next, last } = boundsOf(
    [
      aTask('next', D('03-28'), 1, anytime),
      aTask('last', D('03-29'), 1, anytime),
      ...days.flatMap((day) => [anchored(aTask(day, D(day), 1, anytime)), aTask(`before ${day}`, D(day), 1)]),
    ],
    [
      aLink('next>last'),
      ...days.flatMap((day) => [aLink(`before ${day}>${day}`, 0), aLink(`before ${day}>next`)]),
    ],
  );
  expect(next).toMatchObject({ minStart: D('03-22') });
  expect(last).toMatchObject({ minStart: D('03-23') });
});

describe('an anchored task limits', () => {
  // Finishes are exclusive: three days from 03-04 end on 03-07, where a successor may start. Going
  // back over a lag of 2 from 03-14 skips the day off on 03-13 and gives 03-11, and three days of
  // length before that give 03-06.
  it.each<[string, PlannedTask[], PlanLink[], Record<string, object>]>([
    ['nobody without links', [anchored(a), b], [], {}],
    [
      'how early its successor starts',
      [anchored(a), b],
      [aLink('a>b')],
      { b: { minStart: D('03-07'), minFinishFromStart: D('03-08') } },
    ],
    [
      'how late its predecessor finishes',
      [a, anchored(b)],
      [aLink('a>b')],
      { a: { maxFinish: D('03-14'), maxStartFromFinish: D('03-08') } },
    ],
    [
      'both, over a frozen link',
      [a, anchored(b)],
      [aLink('a>b', 2)],
      {
        a: {
          minFinish: D('03-11'),
          minStartFromFinish: D('03-06'),
          maxFinish: D('03-11'),
          maxStartFromFinish: D('03-06'),
        },
      },
    ],
    [
      'those behind its successors',
      [anchored(a), b, c],
      [aLink('a>b'), aLink('b>c')],
      {
        b: { minStart: D('03-07'), minFinishFromStart: D('03-08') },
        c: { minStart: D('03-08'), minFinishFromStart: D('03-09') },
      },
    ],
    [
      'a task together with others, the tightest one counting',
      [anchored(a), anchored(b), c],
      [aLink('a>c'), aLink('b>c')],
      { c: { minStart: D('03-15'), minFinishFromStart: D('03-16') } },
    ],
    [
      'nobody beyond a task without a length',
      [anchored(a), { ...b, length: 0 }, c],
      [aLink('a>b'), aLink('b>c')],
      { b: { minStart: D('03-07') } },
    ],
    [
      'a task in hours from the first worked quarter of the next day on',
      [anchored(a), aTask('b', H('03-08', 32), 4)],
      [aLink('a>b')],
      { b: { minStart: H('03-07', 32), minFinishFromStart: H('03-07', 36) } },
    ],
    [
      'nobody twice when links run in a circle',
      [anchored(a), b, c],
      [aLink('a>b'), aLink('b>c'), aLink('c>a')],
      {
        b: {
          minStart: D('03-07'),
          minFinishFromStart: D('03-08'),
          maxFinish: D('03-01'),
          maxStartFromFinish: D('02-29'),
        },
        c: {
          minStart: D('03-08'),
          minFinishFromStart: D('03-09'),
          maxFinish: D('03-04'),
          maxStartFromFinish: D('03-01'),
        },
      },
    ],
  ])('%s', (_, tasks, links, expected) => {
    expect(boundsOf(tasks, links)).toEqual(expected);
  });

  it('nobody any more once it is free', () => {
    const limited = { ...b, gantt: { ...b.gantt, minStart: D('03-07') } };
    // Without an anchor the old `minStart` has to go, so `b` comes back with no bound left. `a`
    // had none before either and isn't given back.
    expect(boundsOf([a, limited], [aLink('a>b')])).toEqual({ b: {} });
  });
});
