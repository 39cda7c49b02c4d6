import { describe, expect, it } from 'vitest';
import type { AgendaTask } from '@/data/store/accounts/agenda';
import { type Timeslot, UserWorkHours, WorkHours } from '@/data/time';
import { getDuration } from '@/ui/timelogs/durations';
import { createMonth } from './agendaRows';
import { getCalendarTimelogs, type TaskEntry } from './entries';
import { inOrderOfDay, taskPeriodText } from './entryHours';
import { getMonthsInSight, monthOf, weeksAround } from './months';

// 4 March 2024 is a Monday. Work is from 8:00 to 17:00, with an hour for lunch.
const week = [0, 1, 2, 3, 4, 5, 6].map((weekday) => ({
  weekday,
  timeblocks:
    weekday < 5
      ? [
          { offset: 32, length: 16 },
          { offset: 52, length: 16 },
        ]
      : [],
}));
const march = (day: number) => `2024-03-${String(day).padStart(2, '0')}`;
const inDays = (day: number): Timeslot => ({ date: march(day), offset: 0, unit: 'd' });
const at = (day: number, hour: number): Timeslot => ({ date: march(day), offset: hour * 4, unit: 'h' });

const aTask = (
  id: string,
  start?: Timeslot,
  finish?: Timeslot,
  fields: object = {},
  timelogs: object[] = [],
) =>
  ({
    ...{ id, name: id, project: 'house', unit: (start ?? finish)?.unit, isAnytime: false, ...fields },
    gantt: { start, finish },
    timelogs: timelogs.map((timelog, index) => ({
      ...{ id: `${id}${index}`, periodDate: march(4), unit: 'h', dayLength: 32, ...timelog },
    })),
  }) as AgendaTask;
const timeOff = (start: Timeslot, finish: Timeslot) =>
  new UserWorkHours(week, [{ id: 'off', start, finish, description: '', category: 0 }]);

const projects = new Map([['house', { workHours: new WorkHours(week) }]]);
const entriesOf = (given: Partial<Parameters<typeof getCalendarTimelogs>[0]>) =>
  getCalendarTimelogs({
    ...{ tasks: [], projects, displayAssignedTasks: true, timelogField: 'PLANNED' },
    window: { start: march(1), finish: march(31) },
    ...given,
  });
const dayOf = ({ day }: { day: string }) => Number(day.slice(8));

describe('the days of a task', () => {
  it.each([
    ['in days end before the finish', aTask('a', inDays(4), inDays(6)), [4, 5]],
    ['in hours end on it', aTask('a', at(4, 0), at(6, 0)), [4, 5, 6]],
    ['leave out the weekend', aTask('a', inDays(8), inDays(12)), [8, 11]],
    ['at any time do not', aTask('a', inDays(8), inDays(12), { isAnytime: true }), [8, 9, 10, 11]],
    ['with only a start', aTask('a', inDays(5)), [5]],
    ['with only a finish', aTask('a', undefined, inDays(6)), [5]],
    ['begin with the window', aTask('a', { ...inDays(1), date: '2023-01-01' }, inDays(5)), [1, 4]],
    ['need the hours of its project', aTask('a', inDays(4), inDays(6), { project: 'other' }), []],
  ])('%s', (_, task, days) => expect(entriesOf({ tasks: [task] }).map(dayOf)).toEqual(days));

  it.each([
    ['PLANNED', true, ['2024-03-04-timelog-a0 16', '2024-03-05-task-a 0']],
    ['ACHIEVED', true, ['2024-03-05-timelog-a1 3', '2024-03-04-task-a 0']],
    ['NONE', true, ['2024-03-04-task-a 0', '2024-03-05-task-a 0']],
    ['PLANNED', false, ['2024-03-04-timelog-a0 16']],
  ] as const)('give way to %s time (shown: %s)', (timelogField, displayAssignedTasks, shown) => {
    const timelogs = [
      { estimated: 2, unit: 'd' },
      { periodDate: march(5), estimated: 0, achieved: 3 },
    ];
    const tasks = [aTask('a', inDays(4), inDays(6), {}, timelogs)];
    const entries = entriesOf({ tasks, timelogField, displayAssignedTasks });
    expect(entries.map(({ key, timeDuration }) => `${key} ${timeDuration}`)).toEqual(shown);
  });

  it.each([
    [false, at(4, 9), at(6, 12), ['9:00 AM - 5:00 PM', '8:00 AM - 5:00 PM', '8:00 AM - 12:00 PM']],
    [true, at(4, 14), at(6, 10), ['From 2:00 PM', 'Day', 'To 10:00 AM']],
    [false, inDays(4), inDays(6), ['Day', 'Day']],
  ])('tell their hours (at any time: %s)', (isAnytime, start, finish, texts) => {
    const entries = entriesOf({ tasks: [aTask('a', start, finish, { isAnytime })] });
    expect((entries as TaskEntry[]).map(taskPeriodText)).toEqual(texts);
  });
});

it('makes one entry a day of all that the user may not open, in hours', () => {
  const [entry, ...others] = entriesOf({
    tasks: [
      aTask('a', undefined, undefined, { name: null }, [{ estimated: 4, unit: 'd' }]),
      aTask('b', inDays(4), inDays(5), { name: null }),
      aTask('c', undefined, undefined, { name: null }, [{ estimated: 8 }]),
    ],
  });
  expect([entry!.timeDuration, getDuration(entry!, 'PLANNED'), others]).toEqual([40, 40, []]);
});

it.each([
  [inDays(8), inDays(10), { 8: 32, 9: 0 }],
  [at(4, 9), at(4, 13), { 4: 16 }],
  [at(4, 22), at(5, 0), { 4: 8, 5: 0 }],
])('measures time off from %j to %j', (start, finish, slots) => {
  const entries = entriesOf({ memberWorkHours: timeOff(start, finish) });
  expect(Object.fromEntries(entries.map((entry) => [dayOf(entry), entry.timeDuration]))).toEqual(slots);
});

it('orders a day by hours, then by name', () => {
  const whole = [inDays(4), inDays(5)] as const;
  const entries = entriesOf({
    memberWorkHours: timeOff(...whole),
    window: { start: march(4), finish: march(4) },
    tasks: [
      aTask('nameless', ...whole, { name: null }, [{ estimated: 1 }]),
      aTask('Zinc', ...whole),
      aTask('écrou', ...whole),
      aTask('until 10', at(1, 9), at(4, 10), { isAnytime: true }),
      aTask('from 14', at(4, 14), at(6, 9), { isAnytime: true }),
      aTask('logged at 11', ...whole, {}, [{ estimated: 4, startOffset: 44, finishOffset: 48 }]),
      aTask('9 to 12', at(4, 9), at(4, 12)),
      aTask('9 to 10', at(4, 9), at(4, 10)),
    ],
  });
  expect(inOrderOfDay(entries, 'PLANNED').map((entry) => (entry.isOff ? 'off' : entry.task.id))).toEqual([
    ...['off', '9 to 10', '9 to 12', 'logged at 11', 'from 14', 'until 10', 'écrou', 'Zinc', 'nameless'],
  ]);
});

it('keeps the rows that look the same, and the whole month when the news is of another', () => {
  const month = createMonth(monthOf(march(1)));
  const display = { displayAssignedTasks: true, displayTimelogs: true, field: 'PLANNED' } as const;
  const memberWorkHours = new UserWorkHours();
  const rowsFor = (...tasks: AgendaTask[]) => {
    month.follow({ tasks, projects, memberWorkHours, display });
    return month.getRows();
  };
  const [paint, inMay] = [aTask('a', inDays(4), inDays(6)), aTask('b', { ...inDays(1), date: '2024-05-02' })];
  const before = rowsFor(paint);
  expect(rowsFor(paint, inMay)).toBe(before);
  const after = rowsFor(aTask('a', inDays(4), inDays(6), { completion: 50 }, [{ estimated: 4 }]));
  expect(after.filter((row) => !before.includes(row)).map(({ key }) => key)).toEqual([
    '2024-03-04-timelog-a0',
  ]);

  const dueOnLastDay = aTask('c', undefined, { ...inDays(1), date: '2024-04-01' }, { isAnytime: true });
  expect(rowsFor(dueOnLastDay).at(-1)?.key).toBe('2024-03-31-task-c');
});

it.each([
  ['2024-03-20', ['2024-02-25 2024-04-06']],
  ['2024-02-10', ['2024-01-28 2024-03-02']],
  ['2024-12-28', ['2024-12-01 2025-01-04', '2024-12-29 2025-02-01']],
  ['2024-09-01', ['2024-09-01 2024-10-05', '2024-07-28 2024-08-31']],
])('asks for whole weeks around %s', (day, asked) => {
  expect(getMonthsInSight(day).map((month) => Object.values(weeksAround(month)).join(' '))).toEqual(asked);
});
