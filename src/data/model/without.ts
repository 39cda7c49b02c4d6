const holdsAny = (value: object, fields: ReadonlySet<string>) => {
  for (const field of fields) if (field in value) return true;
  return false;
};

/** A copy of the record without the named fields; absent ones stay absent. */
export const without = <Value extends object, Field extends string>(
  value: Value,
  dropped: ReadonlySet<Field>,
): Omit<Value, Field> => {
  // Most writes change a stored entity, which has lost these fields already.
  if (!holdsAny(value, dropped)) return { ...value };
  const copy: Record<string, unknown> = {};
  for (const field in value) {
    if (!dropped.has(field as never)) copy[field] = value[field];
  }
  // Engines read a record that was built field by field several times slower than a copy of it.
  return { ...copy } as Omit<Value, Field>;
};
