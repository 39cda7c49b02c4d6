import { expect, it } from 'vitest';
import { countLines } from './textLines';

it.each([
  ['nothing', '', 1],
  ['narrow letters', 'illi illi illi illi illi illi', 1],
  ['as many wide ones', 'WMWM WMWM WMWM WMWM WMWM WMWM', 3],
  ['words that leave their lines half empty', 'mmmmmm mmmmmm mmmmmm', 3],
  ['a word that is longer than a line', 'a oooooooooooooooooooooooo a', 3],
  ['line breaks', 'a\n\nb', 3],
  ['square signs', '図書館の設計を確認する', 2],
])('counts the lines of %s', (_, text, lines) => {
  expect(countLines(text, 10)).toBe(lines);
});
