import { areDeeplyEqual } from './areDeeplyEqual';

type Fields = Record<string, unknown>;
type Ids = readonly (string | number)[];

/** What was done to a value. It can be done to another one too, where something else has changed meanwhile. */
export type Edit = (value: unknown) => unknown;
/** By field. Those of records inside an entity change by themselves, under a path of names. */
export type Edits = Map<string, Edit>;

const INSIDE = '\n';
const GONE = Symbol('gone');

/** Timeslots and records with an id are one value; the fields of other records change by themselves. */
const hasOwnFields = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  Object.getPrototypeOf(value) === Object.prototype &&
  !('id' in value || 'offset' in value);

export const areIds = (value: unknown): value is Ids =>
  Array.isArray(value) &&
  value.every((id) => typeof id === 'string' || typeof id === 'number') &&
  new Set(value).size === value.length;

interface Pair {
  path: string;
  isInside: boolean;
  old: unknown;
  next: unknown;
}

/** The given fields beside the old ones, those of records inside them one by one. */
export function* pairs(old: Fields, fields: Fields, outside = ''): Generator<Pair> {
  const isInside = outside !== '';
  for (const name in fields) {
    const pair = { path: outside + name, isInside, old: old[name], next: fields[name] };
    if (hasOwnFields(pair.old) && hasOwnFields(pair.next)) {
      yield* pairs(pair.old, pair.next, pair.path + INSIDE);
    } else {
      yield pair;
    }
  }
  if (!isInside) return;
  for (const name in old) {
    if (!(name in fields)) yield { path: outside + name, isInside, old: old[name], next: GONE };
  }
}

export const editBetween = (path: string, old: unknown, next: unknown): Edit => {
  if (path.endsWith('Count') && typeof old === 'number' && typeof next === 'number') {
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
  for (const pair of pairs(old, fields)) {
    if (!areDeeplyEqual(pair.old, pair.next)) {
      edits.set(pair.path, editBetween(pair.path, pair.old, pair.next));
    }
  }
  return edits;
};

export const applyEdits = (fields: Fields, edits: Edits) => {
  const edited = { ...fields };
  for (const [path, edit] of edits) applyAt(edited, path.split(INSIDE), edit);
  return edited;
};

/** In a record that is gone, there is nothing left to change. */
const applyAt = (fields: Fields, [name = '', ...inside]: readonly string[], edit: Edit) => {
  const value = fields[name];
  if (inside.length === 0) {
    fields[name] = edit(value);
    if (fields[name] === GONE) delete fields[name];
  } else if (hasOwnFields(value)) {
    const record = { ...value };
    applyAt(record, inside, edit);
    fields[name] = record;
  }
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

/** An id arrives behind the one that stood before it. Where that one is gone, it stays, or arrives at its index. */
const moveIds = (ids: Ids, { moved, arrivals }: Moves) => {
  const stays = ({ id, before }: Moves['arrivals'][number]) =>
    before !== undefined && !moved.has(before) && !ids.includes(before) && ids.includes(id);
  const staying = new Set(arrivals.filter(stays).map(({ id }) => id));
  const list = ids.filter((id) => staying.has(id) || !moved.has(id));
  for (const { id, before, index } of arrivals) {
    if (staying.has(id)) continue;
    const place = before === undefined ? 0 : list.indexOf(before) + 1 || index;
    list.splice(place, 0, id);
  }
  return list;
};
