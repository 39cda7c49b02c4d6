export interface KnownRow {
  key: string;
  height: number;
}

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

/** The row that a place lies in. Scroll views round their offsets, so the last point of a row counts for the next. */
export const getIndexAt = (tops: readonly number[], place: number) =>
  Math.min(countAbove(tops, place + 1), tops.length - 2);

interface Layout {
  rows: readonly KnownRow[];
  tops: readonly number[];
}

/** How far what stood at a place has moved. For a row that is gone, the nearest one above it counts, else one below. */
export const getShift = (before: Layout, after: Layout, place: number) => {
  const top = getIndexAt(before.tops, place);
  const shiftOf = (index: number, newIndex: number) => after.tops[newIndex]! - before.tops[index]!;
  const newTop = after.rows.findIndex(({ key }) => key === before.rows[top]?.key);
  if (newTop >= 0) return shiftOf(top, newTop);

  const newIndices = new Map(after.rows.map(({ key }, index) => [key, index]));
  const stays = ({ key }: KnownRow) => newIndices.has(key);
  const above = before.rows.slice(0, top + 1).findLastIndex(stays);
  const index = above >= 0 ? above : before.rows.findIndex(stays);
  return index < 0 ? 0 : shiftOf(index, newIndices.get(before.rows[index]!.key)!);
};
