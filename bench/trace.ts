import type { Page } from 'playwright-core';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** In microseconds. */
  dur?: number;
  /** The same without the time for which the machine ran something else. */
  tdur?: number;
  args: { name?: string };
}

/** How long the page's main thread was busy without a break, at most, in milliseconds. */
export const getLongestTask = async (page: Page, run: () => Promise<void>, clock: 'dur' | 'tdur' = 'dur') => {
  const browser = page.context().browser()!;
  // Without "-*" all usual categories are traced too, which makes the steps longer.
  await browser.startTracing(page, { categories: ['-*', 'disabled-by-default-devtools.timeline'] });
  await run();
  const { traceEvents } = JSON.parse(`${await browser.stopTracing()}`) as { traceEvents: TraceEvent[] };
  const mainThreads = new Set(
    traceEvents
      .filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain')
      .map(({ pid, tid }) => `${pid} ${tid}`),
  );
  const times = traceEvents
    .filter(({ name, pid, tid }) => name === 'RunTask' && mainThreads.has(`${pid} ${tid}`))
    .map((event) => (event[clock] ?? 0) / 1000);
  return Math.max(...times);
};
