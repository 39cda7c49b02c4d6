/** One text for parameters of equal content, whatever the order of their keys. None at all counts as `{}`. */
export const getParamKey = (param: unknown = {}): string => keyOf(param);

const keyOf = (value: unknown): string => {
  if (typeof value === 'string') return JSON.stringify(value);
  if (typeof value !== 'object' || value === null) return String(value);
  if (Array.isArray(value)) return `[${value.map(keyOf)}]`;
  if (value instanceof Date) return `Date(${value.getTime()})`;
  if (value instanceof Set || value instanceof Map) return `${value.constructor.name}(${keyOf([...value])})`;
  const fields = Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1));
  return `{${fields.map(([name, field]) => `${JSON.stringify(name)}:${keyOf(field)}`)}}`;
};
