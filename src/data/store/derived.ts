const areSame = (one: unknown, other: unknown) =>
  one === other ||
  (Array.isArray(one) &&
    Array.isArray(other) &&
    one.length === other.length &&
    one.every((item, index) => item === other[index]));

const haveSameParts = (one: object, other: object) => {
  const names = Object.keys(one) as (keyof typeof one)[];
  return names.length === Object.keys(other).length && names.every((name) => areSame(one[name], other[name]));
};

/**
 * Makes what a view shows of a stored record and some parts. It comes out as the same object as long as the record and
 * the parts are the same, so that of a long list only the rows that differ are drawn again.
 */
export const derived = <Source extends object, Parts extends object, Shown extends object>(
  build: (source: Source, parts: Parts) => Shown,
) => {
  const last = new WeakMap<Source, { parts: Parts; shown: Shown }>();
  return (source: Source, parts: Parts): Shown => {
    const known = last.get(source);
    if (known && haveSameParts(known.parts, parts)) return known.shown;
    const shown = build(source, parts);
    last.set(source, { parts, shown });
    return shown;
  };
};
