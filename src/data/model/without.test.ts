/*
 * Checks that one remover, called for records of differing shapes in turn, lets no field of an
 * earlier one show up in a later copy.
 */
import { expect, it } from 'vitest';
import { without } from './without';

it('gives no record a field of an earlier one', () => {
  const trim = without(['list'], ['due']);
  const kept = [
    { id: 1, name: 'Paint' },
    { id: 2, due: 5 },
    { id: 3 },
    { id: 4, name: 'Sand', due: 6 },
    { id: 5 },
  ];
  const copies = kept.map((fields) => trim({ due: null, list: 'House', ...fields }));
  expect(copies).toStrictEqual(kept);
});
