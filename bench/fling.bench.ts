import { launchBrowser, takePhone } from '../e2e/phone';
import { aProject, aTask, emma, world } from '../service/testing';
import { findChromium } from '../tools/chromium';
import { median, type Row } from './compare';
import { slowDown } from './engines/slowBrowser';
import { scrollPlainly } from './inPage';
import { settle } from './settle';

const TASKS = 5000;
const ROUNDS = 5;
const FLING = { x: 190, y: 500, speed: 2000, yDistance: -8000 };
const ROWS = '[style*="translateY"]:has([role=checkbox])';
const PLAIN_ROWS = 'body > div > div > div';

/**
 * The list moves on by itself while the page is busy. So what the user has seen last is the rows of one frame at the
 * place that the next one is told. Gives the share of the list without rows, in percent: the largest, and over the time.
 */
function watchBlanks(rows: string) {
  let list = document.querySelector(rows)!;
  while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
  const findDrawnEnd = () =>
    Math.max(...[...list.querySelectorAll(rows)].map((row) => row.getBoundingClientRect().bottom)) -
    list.getBoundingClientRect().top +
    list.scrollTop;

  const begin = { time: performance.now(), place: list.scrollTop };
  let last = { time: begin.time, end: findDrawnEnd() };
  let most = 0;
  let sum = 0;
  let isWatching = true;
  const look = () => {
    const time = performance.now();
    const blank = Math.min(
      1,
      Math.max(0, (list.scrollTop + list.clientHeight - last.end) / list.clientHeight),
    );
    most = Math.max(most, blank);
    sum += blank * (time - last.time);
    last = { time, end: findDrawnEnd() };
    if (isWatching) requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
  return () => {
    isWatching = false;
    return {
      most: 100 * most,
      mean: (100 * sum) / (last.time - begin.time),
      way: list.scrollTop - begin.place,
    };
  };
}

/** A fling through a long list on a slow phone, beside one through finished rows. */
export const flingBench = async (): Promise<Row[]> => {
  const tasks = Array.from({ length: TASKS }, (_, index) =>
    aTask({ name: `Task ${index}`, members: [emma] }),
  );
  const project = aProject({ tasks });
  const browser = await launchBrowser(findChromium());
  const { page, client, close } = await takePhone(
    browser,
    { world: world({ projects: [project] }) },
    { user: emma },
  );
  try {
    await page.goto(`${client}#/project/${project.id}/tasklist`);
    await page.locator(ROWS).first().waitFor();
    await page.getByRole('progressbar').waitFor({ state: 'detached' });
    await settle(page);
    const devTools = await slowDown(page);
    const fling = async (rows: string) => {
      const flings = [];
      while (flings.length < ROUNDS) {
        // Each begins with nothing drawn ahead.
        await devTools.send('Input.synthesizeScrollGesture', { ...FLING, yDistance: 100 });
        await settle(page);
        const watcher = await page.evaluateHandle(watchBlanks, rows);
        await devTools.send('Input.synthesizeScrollGesture', FLING);
        const blanks = await watcher.evaluate((stop) => stop());
        if (blanks.way < -FLING.yDistance / 2) throw new Error(`The list has moved by ${blanks.way} only`);
        flings.push(blanks);
      }
      return { mean: median(flings.map(({ mean }) => mean)), most: median(flings.map(({ most }) => most)) };
    };
    const ours = await fling(ROWS);
    await page.locator(ROWS).first().evaluate(scrollPlainly);
    const plain = await fling(PLAIN_ROWS);
    const share = { unit: '%', isAbsolute: true } as const;
    return [
      {
        name: `blank in a fling through ${TASKS} rows`,
        value: ours.mean,
        yardstick: plain.mean,
        limit: 5,
        ...share,
      },
      { name: 'blank in its worst frame', value: ours.most, yardstick: plain.most, limit: 50, ...share },
    ];
  } finally {
    await close();
    await browser.close();
  }
};
