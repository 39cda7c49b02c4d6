import type { MetadataChange, Project } from '@/data/model/server';

type Metadata = Required<Project>['metadata'];

/** A key is renamed and comes first then, is added, is removed, or gets a value. */
export function changeMetadata(metadata: Metadata, change: MetadataChange): Metadata {
  const { newField, oldField, deletedField, field, value = '' } = change;
  const without = (...keys: string[]) =>
    Object.fromEntries(Object.entries(metadata).filter(([key]) => !keys.includes(key)));
  if (newField !== undefined && oldField !== undefined) {
    return { [newField]: metadata[oldField] ?? '', ...without(oldField, newField) };
  }
  if (newField !== undefined) return { ...metadata, [newField]: '' };
  if (deletedField !== undefined) return without(deletedField);
  return field !== undefined && Object.hasOwn(metadata, field) ? { ...metadata, [field]: value } : metadata;
}
