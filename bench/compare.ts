export interface Row {
  name: string;
  ms: number;
  yardstickMs: number;
  ratio: number;
  /** The largest ratio that we accept. */
  limit: number;
}

const ROUNDS = 9;

const time = (run: () => unknown) => {
  const begin = performance.now();
  run();
  return performance.now() - begin;
};

/** The quickest rounds, taken in turn so that a busy moment of the machine hits both. */
export const compare = (name: string, limit: number, run: () => unknown, yardstick: () => unknown): Row => {
  let ms = Number.POSITIVE_INFINITY;
  let yardstickMs = Number.POSITIVE_INFINITY;
  for (let round = 0; round < ROUNDS; round++) {
    yardstickMs = Math.min(yardstickMs, time(yardstick));
    ms = Math.min(ms, time(run));
  }
  return { name, ms, yardstickMs, ratio: ms / yardstickMs, limit };
};
