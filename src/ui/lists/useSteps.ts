import { startTransition, useEffect, useLayoutEffect, useReducer, useRef } from 'react';
import type { KnownRow, Placed } from './rowWindow';

/** Lets costly rows in a few at a time, so that a slow phone can answer the finger in between. */
export const useSteps = <Row extends KnownRow>(
  wanted: readonly Placed<Row>[],
  heightPerStep = Number.POSITIVE_INFINITY,
) => {
  const drawnKeys = useRef(new Set<string>());
  const [, goOn] = useReducer((steps: number) => steps + 1, 0);

  let added = 0;
  const drawn = wanted.filter(({ row }) => {
    if (drawnKeys.current.has(row.key)) return true;
    // One at least, or the steps would never end in a window without a height.
    const fits = added === 0 || added < heightPerStep;
    added += row.height;
    return fits;
  });

  useLayoutEffect(() => {
    drawnKeys.current = new Set(drawn.map(({ row }) => row.key));
  });
  useEffect(() => {
    if (drawn.length < wanted.length) startTransition(goOn);
  });
  return drawn;
};
