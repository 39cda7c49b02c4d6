import { expect, it } from 'vitest';
import { groupItems } from './groupItems';

/** "F" is a folder, "f" a project in it, "p" a project outside of folders. */
const itemsOf = (outline: string) =>
  [...outline].map((kind) => ({
    kind,
    project: kind === 'F' ? null : 'project',
    ...(kind === 'f' && { parentItemId: 'folder' }),
  }));

it.each([
  ['', []],
  ['pp', ['pp']],
  ['FfF', ['Ff', 'F']],
  ['ppFffp', ['pp', 'Fff', 'p']],
])('groups "%s"', (outline, expected) => {
  const groups = groupItems(itemsOf(outline));
  expect(
    groups.map(({ folder, projects }) => [folder, ...projects].map((item) => item?.kind ?? '').join('')),
  ).toEqual(expected);
});
