import { expect, it } from 'vitest';
import { getRowsBetween, getShift, getTops } from './rowWindow';

const rows = [40, 10, 10, 10, 30].map((height, index) => ({ height, name: 'abcde'[index]! }));

it.each([
  ['all of it', [0, 100], 'abcde'],
  ['more than there is', [-500, 900], 'abcde'],
  ['parts of the outer rows', [45, 71], 'bcde'],
  ['rows that only touch the edges are left out', [50, 60], 'c'],
  ['within one row', [10, 20], 'a'],
  ['above all rows', [-90, 0], ''],
  ['below all rows', [100, 200], ''],
] as const)('draws %s', (_, span, expected) => {
  const drawn = getRowsBetween(rows, getTops(rows), span);
  expect(drawn.map(({ row }) => row.name).join('')).toBe(expected);
  for (const { row, index, top } of drawn) expect([rows[index], getTops(rows)[index]]).toEqual([row, top]);
});

it('draws nothing of an empty list', () => {
  expect(getRowsBetween([], getTops([]), [0, 100])).toEqual([]);
});

/** Capitals are 30 high, small letters 10. */
const layoutOf = (letters: string) => {
  const rows = [...letters].map((letter) => ({ key: letter.toLowerCase(), height: letter < 'a' ? 30 : 10 }));
  return { rows, tops: getTops(rows) };
};

it.each([
  ['rows come in above', 'xyabcd', 25, 20],
  ['rows come in at the very top, where the list stands', 'xyabcd', 0, 20],
  ['rows come in below', 'abcxd', 25, 0],
  ['a row above grows', 'Abcd', 25, 20],
  ['rows above leave', 'cd', 25, -20],
  ['rows come in just above an offset that was rounded down', 'abxcd', 19.5, 10],
  ['the row on top leaves while others come in', 'xabd', 25, 10],
  ['all down to the row on top leave', 'd', 25, -30],
  ['all rows are others', 'xyz', 25, 0],
])('keeps the place when %s', (_, after, place, shift) => {
  expect(getShift(layoutOf('abcd'), layoutOf(after), place)).toBe(shift);
});
