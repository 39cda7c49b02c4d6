import type { WorkedUnits } from './workedUnits';

/** A search for worked time gives up after two years without any. */
const LONGEST_SEARCH = 2 * 366;

/** A run of off days, from `start` up to `finish`. */
export interface Pause {
  start: number;
  finish: number;
}

/** The runs of off days, with no worked day in between, that are too long for a search. */
export function findLongPauses(offDays: readonly number[], worked: WorkedUnits) {
  const pauses: Pause[] = [];
  for (const day of offDays) {
    const last = pauses.at(-1);
    if (last && worked.before(last.finish) === worked.before(day)) last.finish = day + 1;
    else pauses.push({ start: day, finish: day + 1 });
  }
  return pauses.filter(({ start, finish }) => finish - start > LONGEST_SEARCH);
}

/** Whether a search from one day to another, in either direction, would have given up on its way. */
export const givesUpBetween = (pauses: readonly Pause[], from: number, to: number) =>
  pauses.some(
    ({ start, finish }) =>
      Math.min(Math.max(from, to), finish) - Math.max(Math.min(from, to), start) > LONGEST_SEARCH,
  );
