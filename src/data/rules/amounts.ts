type Amount = number | null | undefined;

const present = (amounts: readonly Amount[]) => amounts.filter((amount) => amount != null);

/** Null when there is nothing to add, which is not the same as 0. */
export function sumOf(amounts: readonly Amount[]) {
  const given = present(amounts);
  return given.length ? given.reduce((sum, amount) => sum + amount, 0) : null;
}

export function largestOf(amounts: readonly Amount[]) {
  const given = present(amounts);
  return given.length ? Math.max(...given) : null;
}
