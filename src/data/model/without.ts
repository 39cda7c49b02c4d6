type Fields = Record<string, unknown>;
type Names = ReadonlySet<string>;

const NONE: Names = new Set();

const holdsAny = (value: Fields, dropped: Names, rare: Names) => {
  for (const field in value)
    if (dropped.has(field) || (value[field] === null && rare.has(field))) return true;
  return false;
};

/** Gives nothing when the record held other fields before. */
const fill = (record: Fields, value: Fields, dropped: Names, rare: Names) => {
  let count = 0;
  for (const field in value) {
    const content = value[field];
    if (dropped.has(field) || (content === null && rare.has(field))) continue;
    record[field] = content;
    count++;
  }
  return Object.keys(record).length === count ? record : undefined;
};

const lastCopies = new WeakMap<Names, Fields>();

/** The record without the dropped fields, and without the rare ones that are null; absent ones stay absent. */
export const without = <Value extends object, Field extends string>(
  value: Value,
  dropped: ReadonlySet<Field>,
  rare: Names = NONE,
) => {
  const fields = value as Fields;
  // Most writes change a stored entity, which has lost these fields already.
  if (!holdsAny(fields, dropped, rare)) return value as Omit<Value, Field>;
  // The records of an answer hold much the same fields. Filling a copy of the last one is quicker than building each
  // field by field, and engines read and keep such a record better.
  const copy = fill({ ...lastCopies.get(dropped) }, fields, dropped, rare) ?? {
    ...fill({}, fields, dropped, rare),
  };
  lastCopies.set(dropped, copy);
  return copy as Omit<Value, Field>;
};
