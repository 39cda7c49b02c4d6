interface Change {
  newField?: string;
  oldField?: string;
  deletedField?: string;
  field?: string;
  value?: string;
}

/** One change at a time: a key is renamed, added, removed, or gets a value. */
export const changedMetadata = (
  metadata: Record<string, string>,
  { newField, oldField, deletedField, field, value = '' }: Change,
): Record<string, string> => {
  const without = (key: string) =>
    Object.fromEntries(Object.entries(metadata).filter(([other]) => other !== key));
  if (newField !== undefined && oldField !== undefined) {
    return { [newField]: metadata[oldField] ?? '', ...without(oldField) };
  }
  if (newField !== undefined) return { ...metadata, [newField]: '' };
  if (deletedField !== undefined) return without(deletedField);
  return field !== undefined && field in metadata ? { ...metadata, [field]: value } : metadata;
};
