import { readFile, writeFile } from 'node:fs/promises';
import type { Browser } from 'playwright-core';
import { launchBrowser, takePhone } from '../e2e/phone';
import { findChromium } from '../tools/chromium';
import { expo } from '../tools/expo';
import { inTurn, type Row } from './compare';
import { timeUntilShown } from './inPage';

const ROUNDS = 5;
// 1.6 megabits a second.
const SLOW_LINE = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 };

/** The least that these tools make: the client's page with `oneText.tsx` as its only script. */
const buildOneText = async () => {
  const options = '--platform web --dev false --minify true --entry-file bench/oneText.tsx';
  await expo(['export:embed', ...options.split(' '), '--bundle-output', 'dist/web/oneText.js'], { CI: '1' });
  const page = await readFile('dist/web/client.html', 'utf8');
  const script = '<script src="/oneText.js" defer></script>';
  await writeFile('dist/web/oneText.html', page.replace(/<script.*<\/script>/s, script));
};

/** On a phone that has never seen the page. */
const timeOfFirstVisit = async (browser: Browser, file: string, path: string) => {
  const { page, context, address, close } = await takePhone(browser);
  try {
    const devTools = await context.newCDPSession(page);
    await devTools.send('Network.enable');
    await devTools.send('Network.emulateNetworkConditions', SLOW_LINE);
    await page.goto(`${address}/${file}`, { waitUntil: 'commit' });
    return await page.evaluate(timeUntilShown, { path, begin: 0 });
  } finally {
    await close();
  }
};

export const startBench = async (): Promise<Row[]> => {
  await buildOneText();
  const browser = await launchBrowser(findChromium());
  try {
    const times = await inTurn(
      () => timeOfFirstVisit(browser, 'client.html', '//*[@role="button"][.="Log in"]'),
      () => timeOfFirstVisit(browser, 'oneText.html', '//div[.="One text"]'),
      ROUNDS,
    );
    return [
      {
        name: 'to the login on a slow line, beside a page with one text',
        unit: 'ms',
        limit: 2.9,
        because: 'the line carries that much more script',
        ...times,
      },
    ];
  } finally {
    await browser.close();
  }
};
