// The time of all tests and journeys, so that they go the same way on any day and any machine.

/** A Wednesday morning. */
export const START = new Date('2026-12-16T09:00:00Z');

/** Sets the clock of a process or a page forward or back. It goes on from there. Runs as its own source. */
export const shiftClock = (shift: number) => {
  const { now } = Date;
  Date.now = () => now() + shift;
  globalThis.Date = new Proxy(Date, {
    construct: (type, given, kind) => Reflect.construct(type, given.length > 0 ? given : [type.now()], kind),
  });
};

// Not a setup file: this comes before Vitest notes which `Date` is the real one, and into the processes that tests start.
const startClock = `(${shiftClock})(${START.getTime()} - Date.now())`;

/** For one thing that is still to come. It ends only what hangs, so a busy machine may take many times as long. */
export const PATIENCE = 60_000;

/** What the three suites have in common. */
export const testTime = {
  env: {
    TZ: 'Europe/Paris',
    NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --import=data:text/javascript,${encodeURIComponent(startClock)}`,
  },
  expect: { poll: { timeout: PATIENCE } },
  hookTimeout: 5 * PATIENCE,
  testTimeout: 5 * PATIENCE,
};
