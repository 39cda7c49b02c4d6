type Fields = Record<string, unknown>;

/** Gives what takes the dropped fields out of a record, and the rare ones that are null; absent ones stay absent. */
export function without<Dropped extends string>(dropped: readonly Dropped[], rare: readonly string[] = []) {
  // The phones' engine looks into a record much quicker than into a set.
  const leftOut: Record<string, 'always' | 'ifNull' | undefined> = Object.create(null);
  for (const field of rare) leftOut[field] = 'ifNull';
  for (const field of dropped) leftOut[field] = 'always';

  const holdsAny = (record: Fields) => {
    for (const field in record) {
      const when = leftOut[field];
      if (when && (when === 'always' || record[field] === null)) return true;
    }
    return false;
  };

  /** Tells how many fields it has taken over. */
  const fill = (copy: Fields, record: Fields) => {
    let count = 0;
    for (const field in record) {
      const when = leftOut[field];
      const content = record[field];
      if (when && (when === 'always' || content === null)) continue;
      copy[field] = content;
      count++;
    }
    return count;
  };

  // The records of an answer hold much the same fields. Filling a copy of an earlier one is quicker than building each
  // field by field, and engines read and keep such a record better.
  let pattern: Fields = {};
  let size = 0;
  const copyOf = (record: Fields) => {
    const copy = { ...pattern };
    if (fill(copy, record) === size && Object.keys(copy).length === size) return copy;
    const kept = {};
    size = fill(kept, record);
    pattern = { ...kept };
    return { ...pattern };
  };

  // Most writes change a stored entity, which has lost these fields already.
  return <Value extends object>(value: Value) =>
    (holdsAny(value as Fields) ? copyOf(value as Fields) : value) as Omit<Value, Dropped>;
}
