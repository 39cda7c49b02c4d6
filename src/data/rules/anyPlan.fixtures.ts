/*
 * Draws random plans for property tests, together with a changed first task to run through them.
 * Numbers are drawn first and turned into tasks, links and timeslots afterwards. Links name tasks
 * 0 to 7 whatever the number of tasks, so some lead to a task that the plan doesn't have, or from
 * a task to itself.
 */
import fc from 'fast-check';
import { SHIFT_TIMESLOT_MODE, WorkHours } from '@/data/time';
import { D, H } from '@/data/time/time.fixtures';
import { applyPlanningMode, type PlannedTask } from './plan';
import { aLink, aTask } from './rules.fixtures';

/**
 * Every weekday is worked from quarter 32 to 64, that is 8:00 to 16:00, so no day off gets in the
 * way of the counting.
 */
const everyDay = new WorkHours(
  [0, 1, 2, 3, 4, 5, 6].map((weekday) => ({ weekday, timeblocks: [{ offset: 32, length: 32 }] })),
);
const slot = (unit: 'd' | 'h', count: number) =>
  everyDay.getNthNextTimeslot(
    unit === 'd' ? D('03-04') : H('03-04', 32),
    count,
    SHIFT_TIMESLOT_MODE.S_TO_S,
    false,
  );
/** Tasks with links between any two of them, circles and contradicting lags included, and a move of the first. */
export const anyPlan = fc
  .record({
    tasks: fc.array(
      fc.record({
        unit: fc.constantFrom<'d' | 'h'>('d', 'h'),
        start: fc.integer({ min: 0, max: 20 }),
        length: fc.integer({ min: 0, max: 5 }),
        planningMode: fc.constantFrom<PlannedTask['planningMode']>('sl', 'sl', 'sl', 'fl', 'sf', 's', 'f'),
        isAnytime: fc.boolean(),
      }),
      { minLength: 2, maxLength: 8 },
    ),
    links: fc.array(
      fc.record({
        from: fc.nat(7),
        to: fc.nat(7),
        lag: fc.option(fc.integer({ min: 0, max: 3 })),
        unit: fc.constantFrom<'d' | 'h'>('d', 'h'),
      }),
      { maxLength: 16 },
    ),
    move: fc.integer({ min: -10, max: 10 }),
  })
  .map(({ tasks, links, move }) => {
    // First planned with the mode that `aTask` gives, so that start and length yield a finish; the
    // others take on their drawn modes below, where `index + 1` makes up for the missing first
    // task.
    const [first, ...others] = tasks.map(({ unit, start, length, isAnytime }, index) =>
      applyPlanningMode(aTask(`${index}`, slot(unit, start), length, { isAnytime }), everyDay),
    );
    // Counted in the first task's own unit and held at 4 March or later: a start of 3 with a move
    // of -10 gives 0.
    const start = slot(tasks[0]!.unit, Math.max(0, tasks[0]!.start + move));
    return {
      plan: {
        tasks: [
          first!,
          ...others.map((task, index) =>
            applyPlanningMode({ ...task, planningMode: tasks[index + 1]!.planningMode }, everyDay),
          ),
        ],
        links: links.map(({ from, to, lag, unit }) => aLink(`${from}>${to}`, lag, unit)),
        workHours: everyDay,
      },
      changed: applyPlanningMode({ ...first!, gantt: { start, finish: null } }, everyDay),
    };
  });
