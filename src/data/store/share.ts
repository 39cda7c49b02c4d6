/** Beyond so many it starts anew: sharing only saves room, and nothing counts on it. */
const MOST = 10_000;

const texts = new Map<string, unknown>();
const others = new Map<string, unknown>();

function getShared(value: string | object) {
  const isText = typeof value === 'string';
  const known = isText ? texts : others;
  const key = isText ? value : JSON.stringify(value);
  const shared = known.get(key);
  if (shared) return shared;
  if (known.size === MOST) known.clear();
  known.set(key, value);
  return value;
}

/**
 * Lets fields of a record that is still being made point to the one copy of what thousands hold alike: a member's id, a
 * day, an empty list, sums. The copies that each answer brings would take more room than all that differs.
 */
export function share<Made extends object>(record: Made, fields: readonly (keyof Made)[]) {
  for (const field of fields) {
    const value = record[field];
    if (value) record[field] = getShared(value) as typeof value;
  }
  return record;
}

/** The same for the ids in a list. */
export const shareIds = (ids: readonly string[]) => ids.map(getShared) as string[];
