/** A copy of the record without the named fields; absent ones stay absent. */
export const without = <Value extends object, Field extends string>(
  value: Value,
  dropped: ReadonlySet<Field>,
): Omit<Value, Field> => {
  const copy: Record<string, unknown> = {};
  for (const field in value) {
    if (!dropped.has(field as never)) copy[field] = value[field];
  }
  return copy as Omit<Value, Field>;
};
