import { expect, it } from 'vitest';
import type { ShownTasks } from './shownTasks';
import { findTicked, keepInPlace } from './useTickedRows';

/** One letter a task: important, open and completed ones. */
const list = (text: string) => {
  const [importantIds, openIds, completedIds] = text.split('|').map((ids) => [...ids]);
  return { importantIds, openIds, completedIds, tasklist: { completedTasksIds: completedIds } } as ShownTasks;
};

it.each([
  ['ticked', 'a|bcd|z', 'a|bd|cz', 'a|bcd|z'],
  ['ticked one after the other', 'a|bcd|', '|c|dba', 'a|bcd|'],
  ['taken back', 'a|bcd|', 'a|bdc|', 'a|bdc|'],
  ['deleted or filtered away', 'a|bcd|', 'a|d|', 'a|d|'],
])('draws rows that were %s', (_, before, next, drawn) => {
  const kept = keepInPlace(list(next), findTicked(list(before), list(next)));
  expect([kept.importantIds, kept.openIds, kept.completedIds].map((ids) => ids.join('')).join('|')).toBe(
    drawn,
  );
});
