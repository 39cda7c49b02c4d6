export interface Row {
  name: string;
  unit: 'ms' | 'MB' | 'rows';
  value: number;
  /** What the least would cost that any client has to do. */
  yardstick?: number;
  /** The largest ratio to the yardstick that we accept. Without a yardstick, the largest value. */
  limit: number;
}

const ROUNDS = 9;

export const time = (run: () => unknown) => {
  const begin = performance.now();
  run();
  return performance.now() - begin;
};

/** The quickest rounds, taken in turn so that a busy moment of the machine hits both. */
export const compare = (name: string, limit: number, run: () => unknown, yardstick: () => unknown): Row => {
  let value = Number.POSITIVE_INFINITY;
  let least = Number.POSITIVE_INFINITY;
  for (let round = 0; round < ROUNDS; round++) {
    least = Math.min(least, time(yardstick));
    value = Math.min(value, time(run));
  }
  return { name, unit: 'ms', value, yardstick: least, limit };
};

/** For what has to be waited for. Each round tells its own time. */
export const quickest = async (measure: () => number | Promise<number>) => {
  let least = Number.POSITIVE_INFINITY;
  for (let round = 0; round < ROUNDS; round++) {
    least = Math.min(least, await measure());
    // Answers that are on their way arrive before the next round.
    await new Promise((resolve) => setTimeout(resolve));
  }
  return least;
};
