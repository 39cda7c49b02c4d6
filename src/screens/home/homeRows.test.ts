import { expect, it } from 'vitest';
import { groupItems, homeRows } from './homeRows';

/** "F" is a folder, "f" a project in it, "p" a project outside of folders. */
const itemsOf = (outline: string) =>
  [...outline].map((kind, index) => ({
    id: `${kind}${index}`,
    kind,
    project: kind === 'F' ? null : 'project',
    ...(kind === 'f' && { parentItemId: 'folder' }),
  }));

it.each([
  ['', [], ''],
  ['pp', [], 'pp'],
  ['FfF', [], 'F f F'],
  ['ppppFfffp', [], 'ppp p F fff p'],
  ['ppFfffFffff', ['F2'], 'pp F F fff f'],
])('lists "%s" with %s closed', (outline, closed, expected) => {
  const rows = homeRows(groupItems(itemsOf(outline)), closed, 3);
  const shown = rows.map((row) => ('folder' in row ? 'F' : row.projects.map(({ kind }) => kind).join('')));
  expect(shown.join(' ')).toBe(expected);
});
