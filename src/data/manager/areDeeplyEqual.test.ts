import { describe, expect, it } from 'vitest';
import { UserWorkHours, WorkHours } from '@/data/time';
import { areDeeplyEqual } from './areDeeplyEqual';
import { getParamKey } from './paramKey';

const member = { id: 'm1' };
const offDay = '2026-03-09';

describe('areDeeplyEqual', () => {
  it.each([
    ['not-a-number', Number.NaN, Number.NaN, true],
    ['numbers and texts', 1, '1', false],
    ['null and absent', null, undefined, false],
    ['records whose keys stand in another order', { a: 1, b: [2] }, { b: [2], a: 1 }, true],
    ['a field that is absent and one that is undefined', { a: 1, b: undefined }, { a: 1, c: 2 }, false],
    ['a list and a record with its fields', ['a'], { 0: 'a' }, false],
    ['lists of another length', [1, 2], [1, 2, 3], false],
    ['sets of the same members', new Set([member]), new Set([member]), true],
    ['sets of equal members', new Set([{ id: 'm1' }]), new Set([{ id: 'm1' }]), false],
    ['maps with equal values', new Map([[1, { a: 1 }]]), new Map([[1, { a: 1 }]]), true],
    ['maps with equal but distinct keys', new Map([[{ id: 'm1' }, 1]]), new Map([[{ id: 'm1' }, 1]]), false],
    ['calendars of the same days', new WorkHours(), new WorkHours(), true],
    ['calendars of other off days', new WorkHours(), new WorkHours([], [offDay]), false],
    ['the calendars of two members', new UserWorkHours([]), new UserWorkHours([]), true],
    ['dates', new Date(1), new Date(2), false],
  ])('%s', (_, a, b, areEqual) => {
    expect(areDeeplyEqual(a, b)).toBe(areEqual);
    expect(areDeeplyEqual({ nested: [a] }, { nested: [b] })).toBe(areEqual);
  });
});

describe('getParamKey', () => {
  it.each([
    ['keys in another order', { a: 1, b: { c: 2, d: 3 } }, { b: { d: 3, c: 2 }, a: 1 }, true],
    ['no parameter and an empty one', undefined, {}, true],
    ['null and no parameter', null, undefined, false],
    ['a number and its text', { id: 1 }, { id: '1' }, false],
    ['lists in another order', [1, 2], [2, 1], false],
    ['a list and its joined text', ['a', 'b'], ['a,b'], false],
  ])('%s', (_, a, b, areEqual) => {
    expect(getParamKey(a) === getParamKey(b)).toBe(areEqual);
  });
});
