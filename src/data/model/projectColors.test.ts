import { expect, it } from 'vitest';
import { mapDBColorToColor } from './projectColors';

it.each([
  ['00e38f', '00E38F'],
  ['efddb3', 'E5CD87'],
  ['0EAD99', '00E38F'],
  ['c0ffee', 'c0ffee'],
  ['#FFCA00', '#FFCA00'],
  ['', 'FFCA00'],
  [undefined, 'FFCA00'],
])('draws the stored colour %j as %s', (color, drawn) => {
  expect(mapDBColorToColor(color)).toBe(drawn);
  expect(mapDBColorToColor(drawn)).toBe(drawn);
});
