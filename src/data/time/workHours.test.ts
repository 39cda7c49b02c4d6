import { expect, test } from 'vitest';
import {
  compareTimeslots,
  convertTimeslot,
  formatMonth,
  formatWeek,
  getFinishFromTimeblock,
  getStartFromTimeblock,
  SHIFT_TIMESLOT_MODE,
  type Timeslot,
  UserWorkHours,
  WorkHours,
} from '.';
import { D, H, member, office } from './time.fixtures';

const { S_TO_F, F_TO_S } = SHIFT_TIMESLOT_MODE;

const daysFrom = (first: string, count: number) =>
  Array.from({ length: count }, (_, index) =>
    new Date(Date.parse(first) + index * 86_400_000).toISOString().slice(0, 10),
  );

test('a search crosses a year of off days and gives up after two', () => {
  const yearOff = new WorkHours([], daysFrom('2024-03-05', 365));
  expect(yearOff.getNthNextTimeslot(D('03-04'), 2, S_TO_F, false)).toEqual({
    ...D('03-04'),
    date: '2025-03-06',
  });

  const longOff = new WorkHours([], daysFrom('2024-03-05', 1096));
  const after = { date: '2027-03-08', offset: 40, unit: 'h' } as const;
  expect(longOff.getNthNextTimeslot(D('03-04'), 1, S_TO_F, false)).toEqual(D('03-05'));
  expect(longOff.getNthNextTimeslot(D('03-04'), 2, S_TO_F, false)).toEqual(D('03-04'));
  expect(longOff.getCurrentOrNextWorkedTimeslot(H('03-04', 68), false)).toEqual(H('03-04', 68));
  expect(longOff.getNthPreviousTimeslot(after, 9, F_TO_S, false)).toEqual(after);
  // Only a year of it is left from here.
  const late = { date: '2026-03-09', offset: 0, unit: 'd' } as const;
  expect(longOff.getCurrentOrNextWorkedTimeslot(late, false)).toEqual({ ...late, date: '2027-03-08' });
});

test('a mistyped length ends in the last year or the first, not in a crash', () => {
  expect(office.getNthNextTimeslot(D('03-04'), 1e10, S_TO_F, false).date).toBe('9999-12-31');
  expect(office.getNthPreviousTimeslot(H('03-04', 0), 1e12, F_TO_S, true).date).toBe('1000-01-01');
});

test.each([null, undefined, { date: null, offset: null, unit: 'd' } as unknown as Timeslot])(
  'a missing timeslot (%o) gives nothing',
  (missing) => {
    const given = D('03-04');
    expect([
      office.isWorking(missing),
      office.isWorkingEnd(missing),
      compareTimeslots(missing, given),
      office.getDeltaBetweenTimeslots(given, missing, false),
      office.getDeltaBetweenTimeslotsInTargetUnit(missing, given, 'h'),
      office.getNthNextTimeslot(missing, 1, S_TO_F, true),
      office.getNthPreviousTimeslot(missing, 0, S_TO_F, false),
      office.getCurrentOrPreviousWorkedTimeslot(missing, false),
      convertTimeslot({ timeslot: missing, targetUnit: 'h' }),
      getStartFromTimeblock(missing),
      getFinishFromTimeblock(missing, null, false),
    ]).toEqual([false, false, 0, null, null, null, null, null, null, null, null]);
  },
);

test('overlapping time off counts once, and a begun quarter hour is off', () => {
  const period = { description: '', category: 5 };
  const calendar = new UserWorkHours(null, [
    { ...period, id: 'a', start: '2024-03-04T09:50:00', finish: '2024-03-04T10:50:00' },
    { ...period, id: 'b', start: H('03-04', 40), finish: H('03-04', 44) },
    { ...period, id: 'c', start: '2024-03-05T00:00:00', finish: '2024-03-05T23:59:59' },
    { ...period, id: 'd', start: 'soon', finish: 'later' },
  ]);
  expect(calendar.offTimeblocks.map(({ start, finish }) => [start, finish])).toEqual([
    [H('03-04', 39), H('03-04', 44)],
    [H('03-04', 40), H('03-04', 44)],
    [H('03-05', 0), H('03-06', 0)],
  ]);
  expect(calendar.getNbOfOffSlots('2024-03-04', 'd')).toBe(5);
  expect(calendar.getNbOfOffSlots('2024-03-05', 'd')).toBe(32);
});

test('a new calendar of the same days equals the old one', () => {
  expect(member()).toEqual(member());
  expect(new WorkHours([], ['2024-03-04'])).toEqual(new WorkHours(null, ['2024-03-04']));
  expect(new WorkHours([], ['2024-03-04'])).not.toEqual(new WorkHours([], ['2024-03-05']));
});

test('week and month texts are one for the whole period and differ from year to year', () => {
  const weeks = [new Date(2024, 11, 30), new Date(2025, 0, 5), new Date(2024, 0, 1)].map(formatWeek);
  expect(weeks).toEqual(['01-2025', '01-2025', '01-2024']);
  expect([new Date(2024, 2, 1), new Date(2025, 2, 31)].map(formatMonth)).toEqual(['03-2024', '03-2025']);
});
