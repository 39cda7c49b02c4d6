import type { Page } from 'playwright-core';
import { launchBrowser, takePhone } from '../e2e/phone';
import { settings, signIn } from '../e2e/signIn';
import { findChromium } from '../tools/chromium';
import { buildPage } from '../tools/page';
import type { Row } from './compare';
import { countRows, timeFromOpening, timeFromTap, timeOfPlainDrawing } from './inPage';
import { getLongestTask } from './trace';

const ROUNDS = 5;
const PROJECT = 'Ring Road Section B';
const loginButton = '//*[@role="button"][.="Log in"]';
const tile = `//*[@role="button"][contains(@aria-label, "${PROJECT}")]/../*[@role="link"]`;
const tick = '//*[@role="checkbox"]';
const setTick = '//*[@role="checkbox"][@aria-checked="true"]';

type Phone = Awaited<ReturnType<typeof takePhone>>;

/** Waits until nothing is loaded any more and the page has had its rest. */
const settle = (page: Page) =>
  page.evaluate(async () => {
    const count = () => performance.getEntriesByType('resource').length;
    for (let before = -1; before !== count(); ) {
      before = count();
      await new Promise((resolve) => setTimeout(resolve, 700));
      await new Promise((resolve) => requestIdleCallback(resolve));
    }
  });

/** The quickest of some starts of the client. */
const start = async ({ page, client }: Phone, name: string, until: string): Promise<Row> => {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.goto(client);
    times.push(await page.evaluate(timeFromOpening, until));
  }
  return { name, unit: 'ms', value: Math.min(...times), limit: 1000 };
};

/** The quickest of some rounds, beside the quickest drawing of the same screen as finished HTML. */
const compareDrawing = async (
  page: Page,
  { name, limit }: Pick<Row, 'name' | 'limit'>,
  measure: () => Promise<number>,
): Promise<Row> => {
  const times: number[] = [];
  const plainTimes: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    times.push(await measure());
    await settle(page);
    plainTimes.push(await page.evaluate(timeOfPlainDrawing));
  }
  return { name, unit: 'ms', value: Math.min(...times), yardstick: Math.min(...plainTimes), limit };
};

const openProject = async ({ page }: Phone) => {
  const time = page.evaluate(timeFromTap, tick);
  await page.locator(tile).tap();
  return time;
};

const reopenProject = async (phone: Phone) => {
  const { page } = phone;
  await settle(page);
  await page.getByRole('button', { name: 'Menu', exact: true }).tap();
  await page.getByRole('link', { name: 'Projects', exact: true }).tap();
  await page.locator(tile).waitFor();
  await settle(page);
  return openProject(phone);
};

const tickTask = async ({ page }: Phone) => {
  const time = page.evaluate(timeFromTap, setTick);
  await page.locator(tick).first().tap();
  return time;
};

const scrolling = async ({ page, context }: Phone): Promise<Row[]> => {
  const devTools = await context.newCDPSession(page);
  const fling = (yDistance: number, speed = 5000) =>
    devTools.send('Input.synthesizeScrollGesture', { x: 190, y: 500, yDistance, speed });
  const scroll = async () => {
    for (const distance of [-4000, -4000, -4000, 4000, 4000, 4000]) await fling(distance);
  };

  const completedTasks = page.getByRole('button', { name: 'Completed' });
  while (!(await completedTasks.isVisible())) await fling(-20_000, 20_000);
  await completedTasks.tap();
  await fling(3000);
  const counter = await page.evaluateHandle(countRows);
  await scroll();
  const { drawn, seen } = await counter.evaluate((stop) => stop());
  const longest = await getLongestTask(page, scroll);
  return [
    {
      name: 'rows drawn while scrolling, beside those seen',
      unit: 'rows',
      value: drawn,
      yardstick: seen,
      limit: 3,
    },
    { name: 'longest task of the main thread while scrolling', unit: 'ms', value: longest, limit: 50 },
  ];
};

/** What the person with the phone waits for, with a workspace that is far larger than a team's. */
export const screenBench = async (): Promise<Row[]> => {
  await buildPage('dist/web');
  const browser = await launchBrowser(findChromium());
  const phone = await takePhone(browser, { seed: 'large', settings });
  for (const task of [...phone.service.state.tasks.values()].slice(0, 400)) task.isImportant = true;
  try {
    const login = await start(phone, 'from the page to the login screen', loginButton);
    await signIn(phone.page, 'emma.hart@tidewell.example');
    await phone.page.locator(tile).waitFor();
    const home = await start(phone, 'from the page to the home of who has signed in', tile);
    await openProject(phone);
    return [
      login,
      home,
      await compareDrawing(phone.page, { name: 'open a stored project of 5000 tasks', limit: 4 }, () =>
        reopenProject(phone),
      ),
      await compareDrawing(phone.page, { name: 'tick a task', limit: 2 }, () => tickTask(phone)),
      ...(await scrolling(phone)),
    ];
  } finally {
    await phone.close();
    await browser.close();
  }
};
