import type { Day } from '@/data/model/server';

/** What each day gets of an amount, in the order of the days. */
export type Shares = ReadonlyMap<Day, number>;

/** As evenly as whole quarters allow, the first days taking the rest. */
export const spreadEvenly = (total: number, days: readonly Day[]): Shares =>
  new Map(
    days.map((day, index) => [day, Math.floor(total / days.length) + (index < total % days.length ? 1 : 0)]),
  );

/** What the rounding leaves is spread again, until nothing is left. All weights are above 0. */
export function spreadByWeights(total: number, days: readonly Day[], weightOf: (day: Day) => number): Shares {
  const shares = new Map(days.map((day) => [day, 0]));
  const sum = days.reduce((sum, day) => sum + weightOf(day), 0);
  for (let left = days.length > 0 ? total : 0; left > 0; ) {
    const amount = left;
    for (const day of days) {
      const share = Math.min(left, Math.floor((weightOf(day) * amount) / sum) || 1);
      shares.set(day, shares.get(day)! + share);
      left -= share;
    }
  }
  return shares;
}
