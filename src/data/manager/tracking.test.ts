import { describe, expect, it, test } from 'vitest';
import { Places, Tracker, untracked } from './tracking';

const createHeld = () => ({
  name: 'Paint',
  gantt: { start: 1, finish: 2 },
  members: [{ id: 'm1', name: 'Ana' }],
  labelsIds: ['l1'],
});
type Held = ReturnType<typeof createHeld>;
type Changed = Omit<Partial<Held>, 'gantt'> & { gantt?: Partial<Held['gantt']>; extra?: number };

describe('a view that reads', () => {
  it.each<[string, (view: Held) => unknown, Changed, boolean]>([
    ['nothing is drawn again when anything changes', () => {}, { name: 'Glue' }, true],
    ['a field is drawn again when it changes', (view) => view.name, { name: 'Glue' }, true],
    ['a field is not when another one does', (view) => view.name, { labelsIds: [] }, false],
    [
      'an inner field is not when the one beside it does',
      (view) => view.gantt.start,
      { gantt: { finish: 3 } },
      false,
    ],
    ['an inner field is when that changes', (view) => view.gantt.start, { gantt: { start: 3 } }, true],
    [
      'a record without its fields is when one of them changes',
      (view) => view.gantt,
      { gantt: { start: 3 } },
      true,
    ],
    ['an item of a list is when that changes', (view) => view.members[0]?.name, { members: [] }, true],
    [
      'an item of a list is not when its other fields do',
      (view) => view.members[0]?.name,
      { members: [{ id: 'm2', name: 'Ana' }] },
      false,
    ],
    [
      'through a whole list is when it grows',
      (view) => view.members.map(({ id }) => id),
      { members: [...createHeld().members, { id: 'm2', name: 'Bo' }] },
      true,
    ],
    ['whether a field is there is when that changes', (view) => 'extra' in view, { extra: 1 }, true],
    [
      'whether a field is there is not when its value does',
      (view) => 'name' in view,
      { name: 'Glue' },
      false,
    ],
    ['the names of the fields is when there are more', (view) => Object.keys(view), { extra: 1 }, true],
  ])('%s', (_, read, { gantt, ...changed }, hasChanged) => {
    const tracker = new Tracker();
    const held = createHeld();
    const next = { ...createHeld(), ...changed, gantt: { ...held.gantt, ...gantt } };
    read(tracker.view(held));
    expect(tracker.hasChanged(held, next)).toBe(hasChanged);
    expect(tracker.hasChanged(held, createHeld())).toBe(false);
  });
});

test('what a view holds leads to later values of what it had not read, and stays the same object', () => {
  const tracker = new Tracker();
  const held = createHeld();
  const view = tracker.view(held);
  const { gantt } = view;
  expect(gantt.start).toBe(1);
  const next = tracker.follow(held, { ...createHeld(), name: 'Glue', gantt: { start: 1, finish: 9 } });
  expect(tracker.view(next)).toBe(view);
  expect(view.gantt).toBe(gantt);
  expect([view.name, gantt.finish]).toEqual(['Glue', 9]);
  const sent = untracked({ task: view, ids: [gantt] });
  expect(sent.task).toBe(next);
  expect(sent.ids[0]).toBe(next.gantt);
});

describe('what a selector read and what was written meet', () => {
  const places = (names: Record<string, string[] | null>) => {
    const made = new Places();
    for (const [part, ids] of Object.entries(names)) {
      if (ids) for (const id of ids) made.add(part, id);
      else made.addWhole(part);
    }
    return made;
  };
  it.each([
    ['in an entity', { tasks: ['1', '2'] }, { tasks: ['2'] }, true],
    ['not in other entities', { tasks: ['1'] }, { tasks: ['2'], members: ['1'] }, false],
    ['in a whole collection', { tasks: null }, { tasks: ['2'] }, true],
    ['in a collection that was emptied', { tasks: ['1'] }, { tasks: null }, true],
  ])('%s', (_, reads, writes, doMeet) => {
    expect(places(reads).overlaps(places(writes))).toBe(doMeet);
  });
});
