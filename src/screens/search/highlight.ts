import { formatStringForFilter } from '@/ui/forms/searchText';

interface Piece {
  text: string;
  isMatch: boolean;
}

/** Cuts a text into what a query matches and what lies between, whatever their accents and capitals. */
export function splitAtMatches(value: string, query: string, splitLength = Number.POSITIVE_INFINITY) {
  const letters = [...value];
  // A letter may be several in the search form, as a ligature is.
  const letterAt = letters.flatMap((letter, index) =>
    Array<number>(formatStringForFilter(letter, false).length).fill(index),
  );
  const folded = formatStringForFilter(value, false);
  const wanted = formatStringForFilter(query, false);

  const pieces: Piece[] = [];
  let taken = 0;
  const take = (end: number, isMatch: boolean) => {
    const run = letters.slice(taken, end);
    if (run.length === 0) return;
    const isCut = !isMatch && run.length > splitLength;
    const shown = isCut ? [...run.slice(0, splitLength / 2), '...', ...run.slice(-splitLength / 2)] : run;
    pieces.push({ text: shown.join(''), isMatch });
    taken = end;
  };
  for (
    let at = wanted ? folded.indexOf(wanted) : -1;
    at >= 0;
    at = folded.indexOf(wanted, at + wanted.length)
  ) {
    take(letterAt[at]!, false);
    take(letterAt[at + wanted.length - 1]! + 1, true);
  }
  take(letters.length, false);
  return pieces;
}
