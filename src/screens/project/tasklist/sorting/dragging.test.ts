import { expect, it } from 'vitest';
import { clampScroll, getPlace, getPosition, getScrollStep } from './dragging';

it.each([
  [40, -7.5],
  [0, -15],
  [-80, -30],
  [80, 0],
  [300, 0],
  [560, 7.5],
  [600, 15],
])('a row at %s of 600 scrolls the list by %s a frame', (centre, step) => {
  expect(getScrollStep(centre, 600)).toBe(step);
});

// The second of four rows, 50 high: its centre begins at 75.
it.each([
  [-24, 1],
  [24, 1],
  [26, 2],
  [-26, 0],
  [900, 3],
  [-900, 0],
])('a row dragged by %s lands at %s', (distance, position) => {
  expect(getPosition(75 + distance, { rowHeight: 50, count: 4 })).toBe(position);
});

it.each([
  ['down', { from: 1, to: 3 }, 'acdbe'],
  ['up', { from: 3, to: 0 }, 'dabce'],
  ['nowhere', { from: 2, to: 2 }, 'abcde'],
])('rows give way to one that moves %s', (_, move, expected) => {
  const order: string[] = [];
  for (const [index, name] of [...'abcde'].entries()) order[getPlace(index, move)] = name;
  expect(order.join('')).toBe(expected);
});

it('never scrolls beyond the ends', () => {
  expect([clampScroll(-5, 900, 600), clampScroll(500, 900, 600), clampScroll(20, 100, 600)]).toEqual([
    0, 300, 0,
  ]);
});
