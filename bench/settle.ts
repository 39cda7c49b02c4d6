import type { Page } from 'playwright-core';

/** Waits until nothing is loaded any more and the page has had its rest. */
export const settle = (page: Page) =>
  page.evaluate(async () => {
    const count = () => performance.getEntriesByType('resource').length;
    for (let before = -1; before !== count(); ) {
      before = count();
      await new Promise((resolve) => setTimeout(resolve, 700));
      // A slowed browser that has nothing to do may never call it idle.
      await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
    }
  });
