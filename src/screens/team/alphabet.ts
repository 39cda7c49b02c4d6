// One for all comparisons: the phones' engine builds a new one for each `localeCompare`.
export const alphabet = new Intl.Collator();

export const byName = (one: { name: string }, other: { name: string }) =>
  alphabet.compare(one.name, other.name);
