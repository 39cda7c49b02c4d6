// One for all comparisons: the phones' engine builds a new one for each `localeCompare`.
export const alphabet = new Intl.Collator();

interface Named {
  name?: string | null;
}

export const byName = (one: Named, other: Named) => alphabet.compare(one.name ?? '', other.name ?? '');

export const byLabel = (one: { label: string }, other: { label: string }) =>
  alphabet.compare(one.label, other.label);
