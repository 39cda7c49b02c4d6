// One for all comparisons: the phones' engine builds a new one for each `localeCompare`.
let compare: Intl.Collator['compare'] | undefined;

/** Takes longer than a frame on a slow phone, so the app does it in a quiet moment. */
export const prepareAlphabet = () => {
  compare ??= new Intl.Collator().compare;
  return compare;
};

export const alphabet = { compare: (one: string, other: string) => prepareAlphabet()(one, other) };

interface Named {
  name?: string | null;
}

export const byName = (one: Named, other: Named) => alphabet.compare(one.name ?? '', other.name ?? '');

export const byLabel = (one: { label: string }, other: { label: string }) =>
  alphabet.compare(one.label, other.label);
