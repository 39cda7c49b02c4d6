/*
 * Checks how a changed task moves the ones linked to it. Named cases on the office calendar
 * compare the spans of all tasks that move, and drawn plans check what must hold whatever the
 * links. The last group is about tasks tied by frozen links, which move together and therefore
 * have to wait until everything that pushes them has its time. Plans go through
 * `applyPlanningMode` before the cascade, so that a task's finish fits its start and length.
 */
import fc from 'fast-check';
import { describe, expect, it, test } from 'vitest';
import { compareTimeslots } from '@/data/time';
import { D, H, office } from '@/data/time/time.fixtures';
import { anyPlan } from './anyPlan.fixtures';
import { cascade, pushSuccessors } from './cascade';
import { applyPlanningMode, type PlanLink, type PlannedTask } from './plan';
import { aLink, aTask, spanOf } from './rules.fixtures';

const planOf = (tasks: PlannedTask[], links: PlanLink[], workHours = office) => ({
  tasks: tasks.map((task) => applyPlanningMode(task, workHours)),
  links,
  workHours,
});
/**
 * A finish is exclusive: two days from 03-04 read "03-04 to 03-06", and a successor may start on
 * 03-06.
 */
const spansOf = (tasks: PlannedTask[]) => Object.fromEntries(tasks.map((task) => [task.id, spanOf(task)]));

// The office works from Monday, 4 March, to Thursday and on Friday morning; Wednesday, 13 March, is off.
describe('a changed plan', () => {
  const a = aTask('a', D('03-04'), 2);
  const b = aTask('b', D('03-06'), 1);
  const c = aTask('c', D('03-11'), 1);
  const morning = aTask('morning', H('03-04', 32), 16);
  const afternoon = aTask('afternoon', H('03-04', 52), 8);

  // A case lists the tasks that move and no others. In the first one `a` now ends on 03-07, so `b`
  // goes from 03-06 to 03-07 and ends on 03-08; `c` on 03-11 isn't in the way and has no entry.
  it.each<[string, PlannedTask[], PlanLink[], PlannedTask, Record<string, string>]>([
    [
      'pushes successors only as far as they are in the way',
      [a, b, c],
      [aLink('a>b'), aLink('b>c')],
      aTask('a', D('03-05'), 2),
      { a: '03-05 to 03-07', b: '03-07 to 03-08' },
    ],
    [
      'pushes over the end of the week and days off',
      [a, b, c],
      [aLink('a>b'), aLink('b>c')],
      aTask('a', D('03-07'), 3),
      { a: '03-07 to 03-12', b: '03-12 to 03-13', c: '03-14 to 03-15' },
    ],
    [
      'pushes predecessors to end where it starts',
      [a, b],
      [aLink('a>b')],
      aTask('b', D('03-05'), 1),
      { b: '03-05 to 03-06', a: '03-01 to 03-05' },
    ],
    [
      'pulls nobody over a plain link',
      [a, b, c],
      [aLink('a>b'), aLink('b>c')],
      aTask('b', D('03-07'), 1),
      { b: '03-07 to 03-08' },
    ],
    [
      'takes along who is tied to it, whichever way it goes',
      [a, b, c],
      [aLink('a>b', 0), aLink('b>c', 1)],
      aTask('b', D('03-05'), 1),
      { b: '03-05 to 03-06', a: '03-01 to 03-05', c: '03-07 to 03-08' },
    ],
    [
      'counts lags in worked time',
      [a, b],
      [aLink('a>b', 2)],
      aTask('a', D('03-07'), 2),
      { a: '03-07 to 03-09', b: '03-14 to 03-15' },
    ],
    [
      'takes nobody along who is planned at any time',
      [a, aTask('b', D('03-16'), 1, { isAnytime: true })],
      [aLink('a>b', 0)],
      aTask('a', D('03-05'), 2),
      { a: '03-05 to 03-07' },
    ],
    [
      'pushes to the next free quarter of an hour',
      [morning, afternoon],
      [aLink('morning>afternoon')],
      aTask('morning', H('03-04', 36), 16),
      { morning: '03-04@36 to 03-04@56', afternoon: '03-04@56 to 03-04@64' },
    ],
    [
      'keeps a day task on the day after one in hours that ends at its closing',
      [morning, aTask('b', D('03-05'), 1)],
      [aLink('morning>b')],
      aTask('morning', H('03-04', 52), 16),
      { morning: '03-04@52 to 03-04@68' },
    ],
    [
      'does not drift by lags of no hours between days',
      [a, b, c],
      [aLink('a>b', 0, 'h'), aLink('b>c', 0, 'h')],
      aTask('a', D('03-05'), 2),
      { a: '03-05 to 03-07', b: '03-07 to 03-08', c: '03-08 to 03-09' },
    ],
    [
      'keeps the hour that was asked for, whatever its lags say in days',
      [morning, aTask('b', D('03-05'), 1)],
      [aLink('morning>b', 0)],
      aTask('morning', H('03-05', 32), 16),
      { morning: '03-05@32 to 03-05@48', b: '03-06 to 03-07' },
    ],
    [
      'moves the only end that a task has',
      [a, aTask('b', D('03-06'), null, { planningMode: 's' })],
      [aLink('a>b')],
      aTask('a', D('03-05'), 2),
      { a: '03-05 to 03-07', b: '03-07 to ' },
    ],
    [
      'lets the first link decide where lags contradict each other',
      [a, b, c],
      [aLink('a>b', 0), aLink('b>c', 0), aLink('a>c', 2)],
      aTask('b', D('03-06'), 2),
      { b: '03-06 to 03-08', c: '03-08 to 03-09' },
    ],
    [
      'ends on links that run in a circle',
      [a, b, c],
      [aLink('a>b'), aLink('b>c'), aLink('c>a')],
      aTask('a', D('03-08'), 1),
      { a: '03-08 to 03-09', b: '03-11 to 03-12', c: '03-12 to 03-13' },
    ],
  ])('%s', (_, tasks, links, changed, expected) => {
    expect(spansOf(cascade(planOf(tasks, links), changed))).toEqual(expected);
  });
});

test('a new link moves the successors alone', () => {
  const tasks = [aTask('a', D('03-04'), 3), aTask('b', D('03-05'), 1), aTask('c', D('03-21'), 1)];
  const plan = planOf(tasks, [aLink('a>b'), aLink('a>c')]);
  // `b` has to wait for the end of `a` on 03-07, while `c` on 03-21 has room enough. `a` itself is
  // left out, since the caller put it there and it doesn't move.
  expect(spansOf(pushSuccessors(plan, plan.tasks[0]!))).toEqual({ b: '03-07 to 03-08' });
});

describe('whatever the links', () => {
  test('the cascade ends, gives each task one time and leaves the moved one where it was put', () => {
    // The fixed seed draws the same plans on every run, so a failure can be repeated.
    fc.assert(
      fc.property(anyPlan, ({ plan, changed }) => {
        const moved = cascade(plan, changed);
        expect(new Set(moved.map(({ id }) => id)).size).toBe(moved.length);
        // Holds in a circle too: the moved task is the cause of all other moves, so none of them
        // may push it back.
        expect(moved[0]).toEqual(changed);
      }),
      { numRuns: 2000, seed: 1 },
    );
  });

  test('plain links without a circle hold afterwards if they held before', () => {
    fc.assert(
      fc.property(anyPlan, ({ plan, changed }) => {
        // Links from a lower id to a higher one can't form a circle, nor tie a task to itself.
        // Dropping the lag turns frozen links into plain ones.
        const links = plan.links
          .filter(({ taskFrom, taskTo }) => taskFrom < taskTo)
          .map((link) => ({ ...link, frozenLength: null }));
        const holds = (tasks: readonly PlannedTask[]) =>
          links.every(({ taskFrom, taskTo }) => {
            const find = (id: string) => tasks.find((task) => task.id === id)?.gantt;
            return compareTimeslots(find(taskFrom)?.finish, find(taskTo)?.start) <= 0;
          });
        // Skips plans in which a link is broken from the start. The cascade follows the tasks that
        // move, so a broken link elsewhere in the plan would stay broken and say nothing about the
        // moves.
        fc.pre(holds(plan.tasks));
        const moved = cascade({ ...plan, links }, changed);
        // The cascade gives back just the moved tasks, so the links are checked on the whole plan
        // with these put in.
        expect(holds(plan.tasks.map((task) => moved.find(({ id }) => id === task.id) ?? task))).toBe(true);
      }),
      { seed: 1 },
    );
  });
});

describe('a frozen group', () => {
  // Counts worked days from 4 March, so the numbers below need no thought for weekends and days
  // off.
  const day = (count: number) => office.getNthNextTimeslot(D('03-04'), count, 'S_TO_S', false);
  const startsOf = (tasks: PlannedTask[]) =>
    Object.fromEntries(tasks.map(({ id, gantt }) => [id, gantt.start]));

  it.each([
    ['later', 'delivery0', 20, 'work9', 40],
    ['earlier', 'delivery9', 0, 'work0', -19],
  ])('goes as much %s as the last of many links asks', (way, mover, start, member, expected) => {
    const isLater = way === 'later';
    const numbers = Array.from({ length: 10 }, (_, number) => number);
    // Deliveries follow each other without a gap, from day 30 on and two days long. The works are
    // one frozen chain of single days, placed so that no plain link is broken before the move.
    // Starting at 30 leaves room to go back.
    const tasks = numbers.flatMap((n) => [
      aTask(`delivery${n}`, day(30 + 2 * n), 2),
      aTask(`work${n}`, day(30 + (isLater ? 11 : -1) + n), 1),
    ]);
    const links = numbers.flatMap((n) => [
      aLink(isLater ? `delivery${n}>work${n}` : `work${n}>delivery${n}`),
      ...(n ? [aLink(`delivery${n - 1}>delivery${n}`), aLink(`work${n - 1}>work${n}`, 0)] : []),
    ]);
    // Later: `delivery0` goes to day 50, so `delivery9` ends on day 70 and `work9` moves there
    // from 50, by 20 days. `work0` alone would ask for 11, from 41 to 52. As a frozen group has a
    // single turn, it must not go before all deliveries have their time. Earlier: `delivery0` ends
    // up on day 12, so `work0` starts on 11.
    const moved = cascade(planOf(tasks, links), aTask(mover, day(30 + start), 2));
    expect(startsOf(moved)[member]).toEqual(day(30 + expected));
  });

  it('waits for another one that pushes it, and for a task between its own members', () => {
    const at = { mover: 0, a1: 1, a2: 2, between: 3, b1: 2, b2: 6 };
    const tasks = Object.entries(at).map(([id, start]) => aTask(id, day(start), 1));
    const plain = ['mover>a1', 'mover>b1', 'a2>between', 'b1>between', 'between>b2'].map((ends) =>
      aLink(ends),
    );
    const plan = planOf(tasks, [...plain, aLink('a1>a2', 0), aLink('b1>b2', 3)]);
    // `mover` ends on day 6, which sends `a1` there, `a2` to 7 and `between` to 8. `b1` is then
    // asked to go 4 days, from 2 to 6, and `b2` 3 days, from 6 to 9. The longer way counts for
    // both, so `b2` lands on 10 and its lag of 3 is kept.
    expect(startsOf(cascade(plan, aTask('mover', day(5), 1)))).toEqual({
      mover: day(5),
      ...{ a1: day(6), a2: day(7), between: day(8), b1: day(6), b2: day(10) },
    });
  });
});
