export interface Placed<Row> {
  row: Row;
  index: number;
  top: number;
}

/** Where each row begins; the last entry is where they end. */
export const getTops = (rows: readonly { height: number }[]) => {
  const tops = [0];
  for (const { height } of rows) tops.push(tops[tops.length - 1]! + height);
  return tops;
};

/** The number of rows that end at or before a place. */
const countAbove = (tops: readonly number[], place: number) => {
  let [low, high] = [0, tops.length - 1];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (tops[middle + 1]! > place) high = middle;
    else low = middle + 1;
  }
  return low;
};

/** The rows of which a part lies between two places. */
export const getRowsBetween = <Row>(
  rows: readonly Row[],
  tops: readonly number[],
  [from, to]: readonly [number, number],
): Placed<Row>[] => {
  const first = countAbove(tops, from);
  const last = countAbove(tops, to);
  return rows
    .slice(first, tops[last]! < to ? last + 1 : last)
    .map((row, place) => ({ row, index: first + place, top: tops[first + place]! }));
};
