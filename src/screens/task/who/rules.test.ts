import { expect, it } from 'vitest';
import { D, H, member, office } from '@/data/time/time.fixtures';
import { describeDay } from './calendarDay';
import { getPeriodDates, periodLabel, removalQuestion } from './periods';

it('names periods, and offers those around today', () => {
  expect(
    (['d', 'w', 'm'] as const).map((periodType) => periodLabel({ periodType, periodDate: '2024-12-30' })),
  ).toEqual(['12/30/2024', 'Week 1 (12/30/2024 - 1/5/2025)', 'December 2024']);
  const sunday = new Date(2024, 2, 31);
  const ends = (dates: string[]) => [dates.length, dates[0], dates.at(-1)];
  expect(ends(getPeriodDates('w', sunday))).toEqual([105, '2023-03-27', '2025-03-24']);
  expect(ends(getPeriodDates('m', sunday))).toEqual([49, '2022-03-01', '2026-03-01']);
});

it.each([
  [{ achieved: 0, estimated: 4 }, 'confirmDeleteTimelogRealised'],
  [{ achieved: null, estimated: 4 }, 'confirmDeleteTimelogEstimated'],
  [{ achieved: null, estimated: null }, 'confirmRemoveTimelog'],
])('says what goes with a period that holds %o', (timelog, question) => {
  expect(removalQuestion(timelog)).toBe(`taskDetailModal.whoTab.${question}`);
});

const calendar: Parameters<typeof describeDay>[1] = {
  project: { isPro: true, calendar: { workHours: office } },
  task: { gantt: { start: D('03-05'), finish: D('03-08') } },
  timelogs: [{ date: new Date(2024, 2, 11), unit: 'd', estimated: 2, dayLength: 32 }],
  memberWorkHours: member(),
};
const daysThat = (quality: 'isOff' | 'isInTask', changes: Partial<typeof calendar>) =>
  ['04', '05', '07', '08', '09', '13'].filter(
    (day) => describeDay(`2024-03-${day}`, { ...calendar, ...changes })[quality],
  );

it("marks the days off and the days of the task, and counts time off into a member's load", () => {
  expect(daysThat('isOff', {})).toEqual(['09', '13']);
  expect(daysThat('isOff', { project: { ...calendar.project, isPro: false } })).toEqual(['09']);
  expect(daysThat('isInTask', {})).toEqual(['05', '07']);
  expect(
    daysThat('isInTask', { task: { gantt: { start: H('03-08', 32), finish: H('03-08', 40) } } }),
  ).toEqual(['08']);
  expect(daysThat('isInTask', { task: { gantt: { start: D('03-05'), finish: null } } })).toEqual(['05']);
  expect(describeDay('2024-03-11', calendar)).toMatchObject({ planned: 16 + 8, worked: 32 });
});
