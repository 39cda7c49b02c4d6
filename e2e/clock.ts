import type { Page } from 'playwright-core';
import { shiftClock } from '../tools/testTime';

/** Runs in the page. Or a message could close, and a request be given up, before a busy machine has got to it. */
const holdLongWaits = () => {
  const [LONG, ENDLESS] = [3000, 2 ** 31 - 1];
  const { setTimeout } = window;
  const hold = (run: TimerHandler, delay = 0, ...given: unknown[]) =>
    setTimeout(run, delay < LONG ? delay : ENDLESS, ...given);
  Object.assign(window, { setTimeout: hold });
};

/** The phone's clock goes on from this time, also over a restart. Waits of seconds end only under `page.clock`. */
export const setClock = async (page: Page, time: Date) => {
  const machineTime = performance.timeOrigin + performance.now();
  await page.context().addInitScript(shiftClock, Math.round(time.getTime() - machineTime));
  await page.context().addInitScript(holdLongWaits);
};

/** Stops the phone's time where it is, until `page.clock` runs or resumes it. */
export const stopClock = async (page: Page) => {
  const now = await page.evaluate(() => Date.now());
  // Or that time would be past when the pause arrives.
  await page.clock.setFixedTime(now);
  await page.clock.pauseAt(now);
  await page.clock.setSystemTime(now);
};
