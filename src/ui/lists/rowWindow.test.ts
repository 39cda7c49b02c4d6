import { expect, it } from 'vitest';
import { getRowsBetween, getTops } from './rowWindow';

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
