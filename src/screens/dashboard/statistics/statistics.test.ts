import { expect, it } from 'vitest';
import { changeLanguage } from '@/i18n';
import { StatPeriodFilter, StatProjectFilter, TodayPos } from './enums';
import { getColumns, getFirstSelection, getTop } from './figures';
import { bucketLabels, describeWindow } from './labels';
import { covers, getBuckets, getCurrentWindow, getFirstRange, moveWindow } from './windows';

const { DAY, WEEK, MONTH } = StatPeriodFilter;
const { ALL, PRO, PERSO } = StatProjectFilter;
const { START_TODAY, END_TODAY } = TodayPos;

it.each([
  [
    '2026-03-05',
    DAY,
    START_TODAY,
    '2026-03-05 2026-03-11',
    '3/5/2026 - 3/11/2026',
    '[03/05] 06 07 08 09 10 11',
  ],
  [
    '2026-03-31',
    DAY,
    END_TODAY,
    '2026-03-25 2026-03-31',
    '3/25/2026 - 3/31/2026',
    '03/25 26 27 28 29 30 [31]',
  ],
  ['2026-03-02', WEEK, START_TODAY, '2026-03-02 2026-04-05', 'week 10 - week 14', '[10] 11 12 13 14'],
  ['2027-01-10', WEEK, END_TODAY, '2026-12-07 2027-01-10', 'week 50 - week 1', '50 51 52 53 [01]'],
  [
    '2026-03-01',
    MONTH,
    START_TODAY,
    '2026-03-01 2026-08-31',
    'March 2026 - August 2026',
    '[Mar] Apr May Jun Jul Aug',
  ],
  [
    '2026-03-31',
    MONTH,
    END_TODAY,
    '2025-10-01 2026-03-31',
    'October 2025 - March 2026',
    'Oct Nov Dec Jan Feb [Mar]',
  ],
])('on %s the window of period %i and %s has whole columns', (today, period, todayPos, days, label, axis) => {
  changeLanguage('en-US');
  const window = getCurrentWindow(today, period, todayPos);
  const buckets = getBuckets(window, today);
  const shorts = buckets.map((bucket, index) => {
    const short = bucketLabels[period].short(bucket, index);
    return bucket.isCurrent ? `[${short}]` : short;
  });
  expect([`${window.start} ${window.end}`, describeWindow(buckets, period), shorts.join(' ')]).toEqual([
    days,
    label,
    axis,
  ]);
});

it.each([
  [DAY, '2026-03-10', '2026-03-16'],
  [WEEK, '2026-02-09', '2026-03-15'],
  [MONTH, '2025-09-01', '2026-02-28'],
])('a window of period %i moves back without a gap, and forth to where it was', (periodType, start, end) => {
  const window = getCurrentWindow('2026-03-17', periodType, START_TODAY);
  expect(moveWindow(window, -1)).toEqual({ start, end, periodType });
  expect(moveWindow(moveWindow(window, -1), 1)).toEqual(window);
});

it('the first load covers both first windows, and not the same months of another year', () => {
  const range = getFirstRange('2026-03-17');
  const [ahead, behind] = [START_TODAY, END_TODAY].map((pos) => getCurrentWindow('2026-03-17', MONTH, pos));
  const others = [moveWindow(moveWindow(ahead!, -1), -1), getCurrentWindow('2026-03-17', WEEK, END_TODAY)];
  expect(range).toEqual({ start: '2025-10-01', end: '2026-08-31', periodType: MONTH });
  expect([ahead!, behind!, ...others].map((window) => covers(range, window))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

const buckets = getBuckets(getCurrentWindow('2026-03-17', MONTH, START_TODAY), '2026-03-17');
const columns = getColumns(buckets, { pro: { '02': 90, '04': 3, '05': 1 }, perso: { '04': 4, '07': 6 } });

it.each([
  { filter: ALL, average: 2, top: 7, first: 1, last: 4 },
  { filter: PRO, average: 2, top: 6, first: 1, last: 2 },
  { filter: PERSO, average: 8.5, top: 8.5, first: 1, last: 4 },
])(
  'under filter $filter the chart reaches $top and selects a column with data',
  ({ filter, average, ...expected }) => {
    expect({
      top: getTop(columns, filter, average),
      first: getFirstSelection(columns, filter, START_TODAY),
      last: getFirstSelection(columns, filter, END_TODAY),
    }).toEqual(expected);
  },
);
