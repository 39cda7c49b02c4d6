export interface Row {
  name: string;
  unit: 'ms' | 'MB' | 'rows' | 'writes' | '%';
  value: number;
  /** What the least would cost that any client has to do. */
  yardstick?: number;
  /** The largest ratio to the yardstick that we accept. Without a yardstick, the largest value. */
  limit: number;
  /** The limit is the largest value although there is a yardstick: a frame is as long on every machine. */
  isAbsolute?: boolean;
  /** Why it may be over its limit. */
  because?: string;
}

/** In milliseconds. */
export const FRAME = 16;

const ROUNDS = 9;

export const median = (values: readonly number[]) =>
  [...values].sort((one, other) => one - other)[values.length >> 1]!;

export const time = (run: () => unknown) => {
  const begin = performance.now();
  run();
  return performance.now() - begin;
};

/** For what is over too soon to be timed: some engines count whole milliseconds. */
export const repeat = (times: number, run: () => unknown) => () => {
  for (let count = 0; count < times; count++) run();
};

export const nextTurn = () => new Promise((resolve) => setTimeout(resolve));

/** The medians of some rounds, taken in turn so that a busy moment of the machine hits both. */
export const compare = (name: string, limit: number, run: () => unknown, yardstick: () => unknown): Row => {
  const times: number[] = [];
  const least: number[] = [];
  while (times.length < ROUNDS) {
    least.push(time(yardstick));
    times.push(time(run));
  }
  return { name, unit: 'ms', value: median(times), yardstick: median(least), limit };
};

type Measure = () => number | Promise<number>;

/** The same for what has to be waited for. Each round tells its own figure. */
export const inTurn = async (measure: Measure, yardstick: Measure, rounds = ROUNDS) => {
  const values: number[] = [];
  const least: number[] = [];
  while (values.length < rounds) {
    least.push(await yardstick());
    // Answers that are on their way arrive before the next round.
    await nextTurn();
    values.push(await measure());
    await nextTurn();
  }
  return { value: median(values), yardstick: median(least) };
};
