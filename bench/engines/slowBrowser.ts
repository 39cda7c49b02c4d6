import type { Page } from 'playwright-core';
import { launchBrowser } from '../../e2e/phone';
import { findChromium } from '../../tools/chromium';
import type { Row } from '../compare';
import type { Recording } from '../recording';
import { bundleBenchmarks, callBenchmarks } from './bundle';

export const SLOWDOWN = 4;

/** Makes the page as slow as a cheap phone. */
export const slowDown = async (page: Page) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return devTools;
};

export const inSlowBrowser = async (recording: Recording, names: readonly string[]) => {
  const browser = await launchBrowser(findChromium());
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: await bundleBenchmarks() });
    await slowDown(page);
    return await page.evaluate<Row[]>(callBenchmarks(recording, names));
  } finally {
    await browser.close();
  }
};
