import { describe, expect, it } from 'vitest';
import { WorkHours } from '../time';
import { getTimelogBoundaries } from '.';

// 9 March 2026 is a Monday. The office works from 8:00 to 16:00, Monday to Friday.
const office = new WorkHours(
  [0, 1, 2, 3, 4].map((weekday) => ({ weekday, timeblocks: [{ offset: 32, length: 32 }] })),
);
const day = (date: string) => ({ date: `2026-${date}`, offset: 0, unit: 'd' }) as const;
const hour = (date: string, offset: number) => ({ date: `2026-${date}`, offset, unit: 'h' }) as const;

const gantt = { start: day('03-03'), finish: day('03-28') };
const inDays = { unit: 'd', gantt } as const;
const inHours = { unit: 'h', gantt: { start: hour('03-10', 40), finish: hour('03-20', 64) } } as const;
const monday = { periodType: 'd', periodDate: '2026-03-09', unit: 'd' } as const;
const saturday = { periodType: 'd', periodDate: '2026-03-14', unit: 'd' } as const;
const week = { periodType: 'w', periodDate: '2026-03-09', unit: 'd' } as const;

describe('the time of a period lies', () => {
  it.each([
    ['on one day, however much it is', { ...week, estimated: 12 }, inDays, day('03-09'), day('03-10')],
    [
      'from where the task starts inside the period',
      { ...week, unit: 'h', estimated: 8 },
      inHours,
      hour('03-10', 40),
      hour('03-10', 48),
    ],
    [
      'within the period, however much it is',
      { ...monday, unit: 'h', achieved: 60 },
      inDays,
      hour('03-09', 32),
      day('03-10'),
    ],
    ['on the very day, when it is off', { ...saturday, achieved: 4 }, inDays, day('03-14'), day('03-15')],
  ] as const)('%s', (_, timelog, task, start, finish) => {
    expect(getTimelogBoundaries(timelog, office, task)).toMatchObject({ start, finish });
  });

  it('at the hours that were entered, midnight being the next day', () => {
    const timelog = {
      ...monday,
      unit: 'h',
      estimated: 8,
      achieved: 4,
      startOffset: 0,
      finishOffset: 96,
    } as const;
    expect(getTimelogBoundaries(timelog, office, inDays)).toMatchObject({
      plannedStart: hour('03-09', 0),
      plannedFinish: hour('03-10', 0),
      achievedStart: hour('03-09', 32),
      achievedFinish: hour('03-09', 36),
    });
  });
});

describe('a period has room for', () => {
  it.each([
    ['a month up to its last day', { ...monday, periodType: 'm', periodDate: '2026-01-01' }, inDays, 22 * 4],
    ['a worked week in hours', { ...week, unit: 'h' }, inDays, 5 * 32],
    ['seven days at any time', week, { ...inDays, isAnytime: true }, 7 * 4],
    ['a whole Saturday at any time', { ...saturday, unit: 'h' }, { ...inDays, isAnytime: true }, 96],
    ['nothing on a day off', saturday, inDays, 0],
    [
      'what is left after the earliest start',
      week,
      { ...inDays, gantt: { ...gantt, minStart: day('03-12') } },
      8,
    ],
    ['nothing after the latest finish', week, { ...inDays, gantt: { ...gantt, maxFinish: day('03-06') } }, 0],
  ] as const)('%s', (_, timelog, task, maxPlan) => {
    expect(getTimelogBoundaries(timelog, office, task).maxPlan).toBe(maxPlan);
  });
});

it('leaves the time over the whole task alone', () => {
  const timelog = { estimated: 4, periodDate: null };
  expect(getTimelogBoundaries(timelog, office, inDays)).toBe(timelog);
});
