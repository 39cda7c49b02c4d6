// Takes the README's picture: four screens of the seed `team`, side by side.
import type { Page } from 'playwright-core';
import { launchBrowser, takePhone } from '../e2e/phone';
import { findChromium } from './chromium';
import { buildPage } from './page';

const link = (page: Page, name: string | RegExp) => page.getByRole('link', { name }).first();

/** Each goes on from the one before. */
const screens: ((page: Page) => Promise<unknown>)[] = [
  (page) => link(page, 'Quayside Library').waitFor(),
  async (page) => {
    await link(page, 'Quayside Library').click();
    await page.getByRole('checkbox').first().waitFor();
  },
  async (page) => {
    await link(page, 'Who').click();
    await page.getByRole('tab', { name: 'What' }).click();
  },
  async (page) => {
    await page.evaluate(() => location.assign('#/user/agenda'));
    await page.getByRole('button', { name: 'Next week' }).waitFor();
  },
];

const takeShots = async (page: Page) => {
  const shots: string[] = [];
  for (const open of screens) {
    await open(page);
    // Until nothing slides or loads any more.
    await page.waitForTimeout(2000);
    shots.push((await page.screenshot()).toString('base64'));
  }
  return shots;
};

const sideBySide = (shots: string[]) => `
  <body style="margin: 0; width: max-content; display: flex; gap: 24px">
    ${shots.map((shot) => `<img src="data:image/png;base64,${shot}" style="border: 1px solid #ccc; border-radius: 24px">`).join('')}
  </body>`;

await buildPage('dist/web');
const browser = await launchBrowser(findChromium());
const now = new Date('2026-06-10T10:00');
const { page, client, close } = await takePhone(browser, { now: () => now }, { user: { id: 'user-1' } });
await page.clock.setSystemTime(now);
await page.goto(client);
const sheet = await browser.newPage();
await sheet.setContent(sideBySide(await takeShots(page)));
await sheet.locator('body').screenshot({ path: 'docs/screens.png', omitBackground: true });
await close();
await browser.close();
