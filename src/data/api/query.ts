import { camelToSnake, escapeUnsafe } from '@/data/manager/path';

type Item = string | number;
type QueryValue = Item | boolean | readonly Item[] | null | undefined;
export type QueryValues = Record<string, QueryValue>;

/** The keys that have a value, then each flag as 1. An empty list is a value. */
export const query = (values: QueryValues, flags: readonly string[] = []) =>
  [
    ...Object.entries(values)
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([key, value]) => `${key}=${toText(value)}`),
    ...flags.map((flag) => `${flag}=1`),
  ].join('&');

/** The same for filters that callers name in camelCase. */
export const filterQuery = (filters: QueryValues) =>
  query(Object.fromEntries(Object.entries(filters).map(([key, value]) => [camelToSnake(key), value])));

const toText = (value: QueryValue): string => {
  if (typeof value === 'boolean') return value ? '1' : '0';
  if (Array.isArray(value)) return value.map(toText).join(',');
  return escapeUnsafe(String(value), /[&#%+=]|[^!-~]+/g);
};
