const holdsAny = (value: object, fields: ReadonlySet<string>) => {
  for (const field in value) if (fields.has(field)) return true;
  return false;
};

type Fields = Record<string, unknown>;

/** Gives nothing when the record held other fields before. */
const fill = (record: Fields, value: Fields, dropped: ReadonlySet<string>) => {
  let count = 0;
  for (const field in value) {
    if (dropped.has(field)) continue;
    record[field] = value[field];
    count++;
  }
  return Object.keys(record).length === count ? record : undefined;
};

const lastCopies = new WeakMap<ReadonlySet<string>, Fields>();

/** The record without the named fields; absent ones stay absent. */
export const without = <Value extends object, Field extends string>(
  value: Value,
  dropped: ReadonlySet<Field>,
) => {
  // Most writes change a stored entity, which has lost these fields already.
  if (!holdsAny(value, dropped)) return value as Omit<Value, Field>;
  // The records of an answer hold the same fields. Filling a copy of the last one is quicker than building each
  // field by field, and engines read and keep such a record better.
  const fields = value as Fields;
  const copy = fill({ ...lastCopies.get(dropped) }, fields, dropped) ?? { ...fill({}, fields, dropped) };
  lastCopies.set(dropped, copy);
  return copy as Omit<Value, Field>;
};
