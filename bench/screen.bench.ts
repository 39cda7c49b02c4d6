import type { Page } from 'playwright-core';
import { launchBrowser, takePhone } from '../e2e/phone';
import { settings, signIn } from '../e2e/signIn';
import { findChromium } from '../tools/chromium';
import { median, type Row } from './compare';
import { slowDown } from './engines/slowBrowser';
import { countRows, timeOfPlainDrawing, timeUntilShown } from './inPage';
import { settle } from './settle';
import { getLongestTask } from './trace';

const ROUNDS = 5;
const PROJECT = 'Ring Road Section B';
const loginButton = '//*[@role="button"][.="Log in"]';
const tile = `//*[@role="button"][contains(@aria-label, "${PROJECT}")]/../*[@role="link"]`;
const tick = '//*[@role="checkbox"]';
const setTick = '//*[@role="checkbox"][@aria-checked="true"]';

type Phone = Awaited<ReturnType<typeof takePhone>>;

/** The median of some rounds, beside that of drawing the same screen as finished HTML. */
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
  return { name, unit: 'ms', value: median(times), yardstick: median(plainTimes), limit };
};

const start = async ({ page, client }: Phone, until: string) => {
  await page.goto(client);
  return page.evaluate(timeUntilShown, { path: until, begin: 0 });
};

const openProject = async ({ page }: Phone) => {
  const time = page.evaluate(timeUntilShown, { path: tick });
  await page.locator(tile).tap();
  return time;
};

const goHome = async ({ page }: Phone) => {
  await settle(page);
  await page.getByRole('button', { name: /^Menu(,|$)/ }).tap();
  await page.getByRole('link', { name: 'Projects', exact: true }).tap();
  await page.locator(tile).waitFor();
  await settle(page);
};

const reopenProject = async (phone: Phone) => {
  await goHome(phone);
  return openProject(phone);
};

const loading = async (phone: Phone): Promise<Row> => {
  await goHome(phone);
  const longest = await getLongestTask(phone.page, async () => {
    await openProject(phone);
    await settle(phone.page);
  });
  return {
    name: 'longest task while it is loaded again',
    unit: 'ms',
    value: longest,
    limit: 50,
    because: 'a screen is put on the page, and a part of the answer taken in, in one step each',
  };
};

const tickTask = async ({ page }: Phone) => {
  const time = page.evaluate(timeUntilShown, { path: setTick });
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
    {
      name: 'longest task while scrolling',
      unit: 'ms',
      value: longest,
      limit: 50,
      because: 'now and then garbage is collected in the same step',
    },
  ];
};

/** What the person with a slow phone waits for, with a workspace that is far larger than a team's. */
export const screenBench = async (): Promise<Row[]> => {
  const browser = await launchBrowser(findChromium());
  const phone = await takePhone(browser, { seed: 'large', settings });
  for (const task of [...phone.service.state.tasks.values()].slice(0, 400)) task.isImportant = true;
  const { page } = phone;
  try {
    await slowDown(page);
    const rows = [
      await compareDrawing(page, { name: 'from the page to the login screen', limit: 60 }, () =>
        start(phone, loginButton),
      ),
    ];
    await signIn(page, 'emma.hart@tidewell.example');
    await page.locator(tile).waitFor();
    rows.push(
      await compareDrawing(page, { name: 'from the page to the home of who has signed in', limit: 80 }, () =>
        start(phone, tile),
      ),
    );
    await openProject(phone);
    rows.push(
      await compareDrawing(page, { name: 'open a stored project of 5000 tasks', limit: 5 }, () =>
        reopenProject(phone),
      ),
      await loading(phone),
      await compareDrawing(page, { name: 'tick a task', limit: 2 }, () => tickTask(phone)),
      ...(await scrolling(phone)),
    );
    return rows;
  } finally {
    await phone.close();
    await browser.close();
  }
};
