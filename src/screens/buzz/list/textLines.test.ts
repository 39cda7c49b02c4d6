import { expect, it } from 'vitest';
import { countLines, shortenAtStart } from './textLines';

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

it.each([
  ['News of the task "Paint"', 'News of the task "Paint"'],
  ['An event has occurred regarding the planning of the task "Paint"', '…the planning of the task "Paint"'],
  [
    'News of the task "Paint all the walls of the house by Monday"',
    '…"Paint all the walls of the house by Monday"',
  ],
  [
    'An event has occurred regarding the planning of some task',
    'An event has occurred regarding the planning of some task',
  ],
])('keeps in sight what %s is about', (sentence, shown) => {
  expect(shortenAtStart(sentence, 8.5, 2)).toBe(shown);
});
