import { areDeeplyEqual } from './areDeeplyEqual';

type Fields = Record<string, unknown>;
type Id = string | number;
type Ids = readonly Id[];

/**
 * What was done to a value, such as "one more" or "this id to the front". It can be done again to another value, so that
 * the change before it can be taken away.
 */
export type Edit = (value: unknown) => unknown;
/** By the path of the field: its name or, in a record inside the entity, the names that lead to it. */
export type Edits = Map<string, Edit>;

const PATH_SEPARATOR = '\n';
/** Stands for the value of a field that a record inside an entity has lost. */
const GONE = Symbol('gone');

/** Records inside an entity change field by field, except timeslots and records with an id, which are one value. */
const changesByField = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  Object.getPrototypeOf(value) === Object.prototype &&
  !('id' in value || 'offset' in value);

export const areIds = (value: unknown): value is Ids =>
  Array.isArray(value) &&
  value.every((id) => typeof id === 'string' || typeof id === 'number') &&
  new Set(value).size === value.length;

interface FieldPair {
  path: string;
  /** Whether the field belongs to a record inside the entity. */
  isInside: boolean;
  old: unknown;
  next: unknown;
}

/** The given fields beside the old ones, those of records inside them one by one. */
export function* pairFields(old: Fields, fields: Fields, outerPath = ''): Generator<FieldPair> {
  const isInside = outerPath !== '';
  for (const name in fields) {
    const pair = { path: outerPath + name, isInside, old: old[name], next: fields[name] };
    if (changesByField(pair.old) && changesByField(pair.next)) {
      yield* pairFields(pair.old, pair.next, pair.path + PATH_SEPARATOR);
    } else {
      yield pair;
    }
  }
  // A write names some fields of an entity, but all fields of a record inside it.
  if (!isInside) return;
  for (const name in old) {
    if (!(name in fields)) yield { path: outerPath + name, isInside, old: old[name], next: GONE };
  }
}

/** A count changes by a difference and a list of ids by moves; anything else takes the new value. */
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
  for (const pair of pairFields(old, fields)) {
    if (!areDeeplyEqual(pair.old, pair.next)) {
      edits.set(pair.path, editBetween(pair.path, pair.old, pair.next));
    }
  }
  return edits;
};

export const applyEdits = (fields: Fields, edits: Edits) => {
  const edited = { ...fields };
  for (const [path, edit] of edits) applyAt(edited, path.split(PATH_SEPARATOR), edit);
  return edited;
};

/** In a record that is gone, there is nothing left to change. */
const applyAt = (fields: Fields, [name = '', ...inside]: readonly string[], edit: Edit) => {
  const value = fields[name];
  if (inside.length === 0) {
    fields[name] = edit(value);
    if (fields[name] === GONE) delete fields[name];
  } else if (changesByField(value)) {
    const record = { ...value };
    applyAt(record, inside, edit);
    fields[name] = record;
  }
};

interface Moves {
  /** The ids that leave their place, arrive at one, or both. */
  moved: Set<Id>;
  /** In the order in which they stand in the new list, each with the id before it there. */
  arrivals: { id: Id; before: Id | undefined; index: number }[];
}

/** Walks along both lists at once. The ids that keep their order stay, all others have moved. */
const movesBetween = (old: Ids, next: Ids): Moves => {
  const oldPlaces = new Map(old.map((id, index) => [id, index]));
  const nextPlaces = new Map(next.map((id, index) => [id, index]));
  const staying = new Set<Id>();
  let from = 0;
  let to = 0;
  while (from < old.length && to < next.length) {
    // How far ahead each of the two ids stands in the other list; negative when it is not there or was passed.
    const oldIdAhead = (nextPlaces.get(old[from]!) ?? -1) - to;
    const nextIdAhead = (oldPlaces.get(next[to]!) ?? -1) - from;
    if (oldIdAhead === 0) {
      staying.add(next[to]!);
      from++;
      to++;
    } else if (oldIdAhead < 0 || (nextIdAhead >= 0 && oldIdAhead >= nextIdAhead)) {
      // Of two that changed places, the one that went further has moved.
      from++;
    } else {
      to++;
    }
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
