import { expect, it } from 'vitest';
import { getPositionInList } from './taskPosition';

// Of a list with two important tasks first, the filters show only b, d and f of the others.
const tasksIds = ['x', 'y', 'a', 'b', 'c', 'd', 'e', 'f', 'g'];

it.each([
  ['one down', { from: 0, to: 1 }, 'xyacdbefg'],
  ['to the end', { from: 0, to: 2 }, 'xyacdefbg'],
  ['to the top', { from: 2, to: 0 }, 'xyafbcdeg'],
  ['one up', { from: 2, to: 1 }, 'xyabcfdeg'],
])('a task that moves %s passes what is hidden, too', (_, move, expected) => {
  const movable = ['b', 'd', 'f'];
  const order = tasksIds.filter((id) => id !== movable[move.from]);
  order.splice(getPositionInList(tasksIds, movable, move), 0, movable[move.from]!);
  expect(order.join('')).toBe(expected);
});
