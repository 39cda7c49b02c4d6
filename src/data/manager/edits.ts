import { areDeeplyEqual } from './areDeeplyEqual';

type Fields = Record<string, unknown>;
type Ids = readonly (string | number)[];

/** What was done to a value. It can be done to another one too, where something else has changed meanwhile. */
export type Edit = (value: unknown) => unknown;
export type Edits = Map<string, Edit>;

const leaveOut: Edit = () => undefined;

/** Timeslots and records with an id are one value; the fields of other records change by themselves. */
export const hasOwnFields = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  Object.getPrototypeOf(value) === Object.prototype &&
  !('id' in value || 'offset' in value);

const areIds = (value: unknown): value is Ids =>
  Array.isArray(value) &&
  value.every((id) => typeof id === 'string' || typeof id === 'number') &&
  new Set(value).size === value.length;

export const editBetween = (name: string, old: unknown, next: unknown): Edit => {
  if (hasOwnFields(old) && hasOwnFields(next)) {
    const edits = editsBetween(old, next);
    for (const field in old) if (!(field in next)) edits.set(field, leaveOut);
    return (value) => (hasOwnFields(value) ? applyEdits(value, edits) : next);
  }
  if (name.endsWith('Count') && typeof old === 'number' && typeof next === 'number') {
    return (value) => (typeof value === 'number' ? value + next - old : next);
  }
  const oldList = old ?? [];
  if (areIds(oldList) && areIds(next)) {
    const moves = movesBetween(oldList, next);
    return (value) => moveIds(areIds(value) ? value : [], moves);
  }
  return () => next;
};

/** What leads from the old fields to the given ones. */
export const editsBetween = (old: Fields, fields: Fields): Edits => {
  const edits: Edits = new Map();
  for (const name in fields) {
    if (!areDeeplyEqual(old[name], fields[name])) {
      edits.set(name, editBetween(name, old[name], fields[name]));
    }
  }
  return edits;
};

export const applyEdits = (fields: Fields, edits: Edits) => {
  const edited = { ...fields };
  for (const [name, edit] of edits) {
    if (edit === leaveOut) delete edited[name];
    else edited[name] = edit(fields[name]);
  }
  return edited;
};

interface Moves {
  moved: Set<string | number>;
  /** In the order in which they stand. */
  arrivals: { id: string | number; before: string | number | undefined; index: number }[];
}

/** The ids that keep their order stay; the others leave their place, arrive at one, or both. */
const movesBetween = (old: Ids, next: Ids): Moves => {
  const oldPlaces = new Map(old.map((id, index) => [id, index]));
  const nextPlaces = new Map(next.map((id, index) => [id, index]));
  const staying = new Set<string | number>();
  for (let from = 0, to = 0; from < old.length && to < next.length; ) {
    const leap = (nextPlaces.get(old[from]!) ?? -1) - to;
    const otherLeap = (oldPlaces.get(next[to]!) ?? -1) - from;
    if (leap === 0) staying.add(next[to]!);
    // Of two that changed places, the one that went further has moved.
    if (leap <= 0 || (otherLeap >= 0 && leap >= otherLeap)) from++;
    if (leap === 0 || (leap > 0 && (otherLeap < 0 || leap < otherLeap))) to++;
  }
  return {
    moved: new Set([...old, ...next].filter((id) => !staying.has(id))),
    arrivals: next.flatMap((id, index) => (staying.has(id) ? [] : { id, before: next[index - 1], index })),
  };
};

/** An id arrives behind the one that stood before it, or at its index where that one is gone. */
const moveIds = (ids: Ids, { moved, arrivals }: Moves) => {
  const list = ids.filter((id) => !moved.has(id));
  for (const { id, before, index } of arrivals) {
    const place = before === undefined ? 0 : list.indexOf(before) + 1 || index;
    list.splice(place, 0, id);
  }
  return list;
};
