/** How near to an edge of the list a dragged row makes it scroll. */
const EDGE = 80;
/** At the very edge, in points a frame. */
const FASTEST_SCROLL = 15;

const clamp = (value: number, most: number) => Math.max(0, Math.min(value, most));

export interface Move {
  from: number;
  to: number;
}

/** How far the list scrolls in one frame, for the place of the dragged row's centre in a list of that height. */
export const getScrollStep = (centre: number, height: number) => {
  if (centre > height - EDGE) return FASTEST_SCROLL * (1 - (height - centre) / EDGE);
  if (centre < EDGE) return FASTEST_SCROLL * (centre / EDGE - 1);
  return 0;
};

/** The position of a row whose centre is at that place of the list's content: rows give way half a row early. */
export const getPosition = (centre: number, { rowHeight, count }: { rowHeight: number; count: number }) =>
  clamp(Math.round(centre / rowHeight - 0.5), count - 1);

/** Where a row stands while, or after, another one is moved. */
export const getPlace = (index: number, move: Move | undefined) => {
  if (!move) return index;
  const { from, to } = move;
  if (index === from) return to;
  if (from < index && index <= to) return index - 1;
  return to <= index && index < from ? index + 1 : index;
};

export const clampScroll = (offset: number, total: number, height: number) =>
  clamp(offset, Math.max(0, total - height));
