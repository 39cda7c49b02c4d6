import { expect, test } from 'vitest';
import {
  addSemesters,
  eachSemesterOfInterval,
  endOfSemester,
  isSameSemester,
  startOfSemester,
  subSemesters,
} from './halfYears';

const local = (time: string) => new Date(time.includes('T') ? time : `${time}T00:00`);

test.each([
  ['2024-01-01T00:00', '2024-01-01', '2024-06-30'],
  ['2024-06-30T23:59', '2024-01-01', '2024-06-30'],
  ['2024-07-01T00:00', '2024-07-01', '2024-12-31'],
  ['2024-12-31T23:59', '2024-07-01', '2024-12-31'],
])('%s lies in the half year from %s to %s', (time, first, last) => {
  expect([startOfSemester(local(time)), endOfSemester(local(time))]).toEqual([first, last].map(local));
});

test.each([
  ['2024-01-01', '2024-06-30', true],
  ['2024-06-30', '2024-07-01', false],
  ['2024-03-04', '2025-03-04', false],
])('%s and %s share a half year: %s', (a, b, isSame) => {
  expect(isSameSemester(local(a), local(b))).toBe(isSame);
});

test('a step of half years stays within the month that it reaches', () => {
  expect(addSemesters(local('2023-08-31'), 1)).toEqual(local('2024-02-29'));
  expect(subSemesters(local('2024-03-31'), 3)).toEqual(local('2022-09-30'));
});

test('an interval touches both halves of its years', () => {
  const halves = eachSemesterOfInterval({ start: local('2024-09-01'), end: local('2025-02-01') });
  expect(halves).toEqual(['2024-01-01', '2024-07-01', '2025-01-01', '2025-07-01'].map(local));
});
