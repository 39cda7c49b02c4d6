import { UserWorkHours, WorkDay, WorkHours } from '@/data/time';

type Fields = Record<string, unknown>;

/** Calendars hold much that follows from a few fields. */
const definingFields = new Map<unknown, readonly string[]>([
  [WorkDay, ['slots']],
  [WorkHours, ['days', 'offDays']],
  [UserWorkHours, ['days', 'offTimeblocks', 'offDays']],
]);

const haveEqualFields = (a: Fields, b: Fields) => {
  let count = 0;
  for (const name in a) {
    if (!Object.hasOwn(b, name) || !areDeeplyEqual(a[name], b[name])) return false;
    count++;
  }
  return count === Object.keys(b).length;
};

const haveEqualItems = (a: unknown[], b: unknown[]) => {
  if (a.length !== b.length) return false;
  for (let index = 0; index < a.length; index++) {
    if (a[index] !== b[index] && !areDeeplyEqual(a[index], b[index])) return false;
  }
  return true;
};

const areEqualObjects = (a: object, b: object): boolean => {
  if (Array.isArray(a) || Array.isArray(b))
    return Array.isArray(a) && Array.isArray(b) && haveEqualItems(a, b);
  if (a.constructor === b.constructor) {
    const fields = definingFields.get(a.constructor);
    if (fields) return fields.every((field) => areDeeplyEqual((a as Fields)[field], (b as Fields)[field]));
  }
  if (a instanceof Date && b instanceof Date) return areDeeplyEqual(a.getTime(), b.getTime());
  if (a instanceof Map && b instanceof Map) {
    return (
      a.size === b.size && [...a].every(([key, value]) => b.has(key) && areDeeplyEqual(value, b.get(key)))
    );
  }
  if (a instanceof Set && b instanceof Set)
    return a.size === b.size && [...a].every((member) => b.has(member));
  return haveEqualFields(a as Fields, b as Fields);
};

/** Members of sets and keys of maps are compared by identity, everything else by content. */
export const areDeeplyEqual = (a: unknown, b: unknown): boolean => {
  if (a === b) return true;
  if (typeof a === 'number' && typeof b === 'number') return Number.isNaN(a) && Number.isNaN(b);
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  return areEqualObjects(a, b);
};
