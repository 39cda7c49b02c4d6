import type { Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

/** Moves a finger across the screen, as a browser hears it, after it has rested at its first place. */
export const moveFinger = async (page: Page, from: Point, to: Point, rest = 0) => {
  const client = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', from);
  await page.waitForTimeout(rest);
  for (let step = 1; step <= 10; step++) {
    const between = (start: number, end: number) => start + ((end - start) * step) / 10;
    await touch('touchMove', { x: between(from.x, to.x), y: between(from.y, to.y) });
  }
  await touch('touchEnd');
};
