import { describe, expect, test } from 'vitest';
import { aLink } from '../make';
import { createService } from '../service';
import { aProject, as, aTask, aTasklist, emma, type SomeTask, world } from '../testing';

// Monday 2 March 2026; worked from Monday to Friday, 8:30 to 12:30 and 13:30 to 17:30.
const day = (date: number, offset = 0, unit: 'd' | 'h' = 'd') => ({
  date: `2026-03-${String(date).padStart(2, '0')}`,
  offset,
  unit,
});
const stamped = (date: number) => ({ ...day(date), lastModified: '2026-01-01T00:00:00.000Z' });
const twoDays = {
  planningMode: 'sl',
  isAnytime: false,
  length: 2,
  unit: 'd',
  start: stamped(2),
  finish: stamped(4),
} as const;

const withTasks = (tasks: SomeTask[], fields: Parameters<typeof aProject>[0] = {}) => {
  const project = aProject({ tasks, ...fields });
  const at = (task: SomeTask) => `projects/${project.id}/tasks/${task.id}/`;
  const client = as(createService({ world: world({ projects: [project] }) }));
  const planOf = async (task: SomeTask) => {
    const { planningMode, isAnytime, length, unit, start, finish } = (await client.get(at(task))).result;
    const on = (slot: { date: string; offset: number } | null) =>
      slot && Number(slot.date.slice(8)) + (slot.offset && slot.offset / 100);
    return [planningMode, isAnytime, length, unit, on(start), on(finish)];
  };
  return { ...client, at, planOf };
};

describe('a part of a plan', () => {
  const nothing = {};
  test.each([
    ['start alone', nothing, 'start', day(2), ['s', null, null, 'd', 2, null]],
    [
      'start, with a length',
      { planningMode: 'l', length: 2, unit: 'd' },
      'start',
      day(6),
      ['sl', false, 2, 'd', 6, 10],
    ],
    [
      'start on a Saturday',
      { planningMode: 'l', length: 2, unit: 'd' },
      'start',
      day(7),
      ['sl', true, 2, 'd', 7, 9],
    ],
    [
      'finish, with a start',
      { planningMode: 's', unit: 'd', start: stamped(5) },
      'finish',
      day(11),
      ['sf', false, 4, 'd', 5, 11],
    ],
    [
      'finish, with a length',
      { planningMode: 'l', length: 2, unit: 'd' },
      'finish',
      day(10),
      ['fl', false, 2, 'd', 6, 10],
    ],
    [
      'length, once there are two parts',
      twoDays,
      'duration',
      { length: 3, unit: 'd' },
      ['sl', false, 3, 'd', 2, 5],
    ],
    [
      'hours over lunch',
      nothing,
      'timeblock',
      { ...day(2, 48, 'h'), length: 8 },
      ['sf', false, 8, 'h', 2.48, 2.6],
    ],
    [
      'the end of a day',
      nothing,
      'finish',
      { ...day(2), offset: 96, unit: 'h' },
      ['f', null, null, 'h', null, 3],
    ],
  ] as const)('is set: %s', async (_, before, part, body, expected) => {
    const task = aTask(before);
    const { patch, at, planOf } = withTasks([task]);
    expect((await patch(`${at(task)}${part}/`, body)).status).toBe(200);
    expect(await planOf(task)).toEqual(expected);
  });

  test.each([
    ['start', ['l', null, 2, 'd', null, null]],
    ['duration', ['s', null, null, 'd', 2, null]],
  ] as const)('is taken away: %s', async (part, expected) => {
    const task = aTask(twoDays);
    const { remove, at, planOf } = withTasks([task]);
    expect((await remove(`${at(task)}${part}/`)).status).toBe(204);
    expect(await planOf(task)).toEqual(expected);
  });

  test.each([
    ['that ends before it starts', 400, {}, 'finish', day(2)],
    ['while the schedule is locked', 403, { isSchedulingLocked: true }, 'start', day(3)],
    ['that is no day', 400, {}, 'start', { date: 'tomorrow' }],
  ])('%s is refused', async (_, status, project, part, body) => {
    const task = aTask({ ...twoDays, planningMode: 'sf' });
    const { patch, at, planOf } = withTasks([task], project);
    expect((await patch(`${at(task)}${part}/`, body)).status).toBe(status);
    expect(await planOf(task)).toEqual(['sf', false, 2, 'd', 2, 4]);
  });
});

test('a task that moves takes its planned time along, pushes its successors and pulls what is tied to them', async () => {
  const [a, b, c] = [
    aTask({
      ...twoDays,
      members: [emma],
      timelogs: [{ who: emma, periodDate: '2026-03-03', unit: 'd', estimated: 4 }],
    }),
    aTask({ ...twoDays, start: stamped(4), finish: stamped(6) }),
    aTask({ ...twoDays, start: stamped(9), finish: stamped(11) }),
  ];
  const { patch, at, planOf } = withTasks([a, b, c], { links: [aLink('ab', a, b), aLink('bc', b, c, 1)] });
  const { result } = await patch(`${at(a)}start/`, day(5));
  expect(result).toMatchObject({
    finish: day(7),
    maxStart: day(6),
    minFinish: day(7),
    assignedMembers: [{ timelogs: [{ periodDate: '2026-03-06', estimated: 4 }] }],
  });
  expect(await planOf(b)).toEqual(['sl', false, 2, 'd', 9, 11]);
  expect(await planOf(c)).toEqual(['sl', false, 2, 'd', 12, 14]);
});

const onTuesday = {
  members: [emma],
  timelogs: [{ who: emma, periodDate: '2026-03-03', unit: 'd' as const, estimated: 4 }],
};

test.each(['d', 'h'] as const)('planned time does not bring back a lone finish in %s', async (unit) => {
  const task = aTask({ planningMode: 'f', unit, finish: { ...stamped(4), unit }, ...onTuesday });
  const { remove, at, planOf } = withTasks([task]);
  await remove(`${at(task)}finish/`);
  expect(await planOf(task)).toEqual([null, null, null, null, null, null]);
});

test('time planned on a week asks for no day that an anchor has taken', async () => {
  const timelogs = [{ ...onTuesday.timelogs[0]!, periodDate: '2026-03-02', periodType: 'w' as const }];
  const task = aTask({ ...twoDays, members: [emma], timelogs });
  const anchor = aTask({ ...twoDays, start: stamped(4), finish: stamped(6), isAnchor: true });
  const { get, at } = withTasks([task, anchor], { links: [aLink('link', task, anchor)] });
  expect((await get(at(task))).result.maxStart).toEqual(day(3));
});

test('copies keep their frozen lags, also where a day off has come between', async () => {
  const timelogs = [{ who: emma, unit: 'd' as const, estimated: 8 }, ...onTuesday.timelogs];
  const first = aTask({ ...twoDays, finish: stamped(5), members: [emma], timelogs });
  const second = aTask({ ...twoDays, start: stamped(5), finish: stamped(7) });
  const list = aTasklist({ tasks: [first, second] });
  const project = aProject({
    tasklists: [list],
    offDays: ['2026-03-02'],
    links: [aLink('link', first, second, 0)],
  });
  const { get, post } = as(createService({ world: world({ projects: [project] }) }));
  await post(`projects/${project.id}/tasklists/`, { id: list.id });
  expect((await get(`projects/${project.id}/`)).result.dependencies).toMatchObject([
    { frozenLength: 0 },
    { frozenLength: 0 },
  ]);
});
