import type { Page } from 'playwright-core';
import { dayNumber, dayText } from '@/data/time/days';
import { launchBrowser, takePhone } from '../e2e/phone';
import { aProject, aTask, emma, world } from '../service/testing';
import { findChromium } from '../tools/chromium';
import type { Row } from './compare';
import { slowDown } from './engines/slowBrowser';
import { scrollPlainly } from './inPage';
import { getLongestTask } from './trace';

const ENTRIES_A_DAY = 10;
const DAYS_A_TASK = 14;
const DAYS = 365;
const FLING = { x: 190, y: 500, speed: 5000, yDistance: -25_000 };
const PLAIN_FLINGS = 4;

/** Ten projects, in each of which Emma has time planned on every day of the coming year. */
function busyYear(today: number) {
  const at = (day: number) => ({ date: dayText(day), offset: 0, unit: 'd' as const, lastModified: '' });
  const aFortnight = (first: number) =>
    aTask({
      name: `Work from ${dayText(first)}`,
      members: [emma],
      start: at(first),
      finish: at(first + DAYS_A_TASK),
      timelogs: Array.from({ length: DAYS_A_TASK }, (_, day) => ({
        who: emma,
        periodType: 'd' as const,
        periodDate: dayText(first + day),
        unit: 'h' as const,
        estimated: 3,
      })),
    });
  const projects = Array.from({ length: ENTRIES_A_DAY }, (_, index) =>
    aProject({
      name: `Site ${index + 1}`,
      isPro: true,
      tasks: Array.from({ length: Math.ceil(DAYS / DAYS_A_TASK) + 4 }, (_, task) =>
        aFortnight(today - index + task * DAYS_A_TASK),
      ),
    }),
  );
  return world({ projects });
}

async function getTopDay(page: Page) {
  const selected = page.locator('[role="radio"][aria-checked="true"]');
  return dayNumber(new Date(`${await selected.getAttribute('aria-label')}`));
}

/** Short tasks are easy for a list that draws nothing. */
function countDrawnEntries() {
  const counter = { drawn: 0 };
  const isEntry = (node: Node) => (node as Element).firstElementChild?.role === 'link';
  new MutationObserver((changes) => {
    for (const { addedNodes } of changes) counter.drawn += [...addedNodes].filter(isEntry).length;
  }).observe(document.querySelector('[role="link"]:has([aria-label$="%"])')!.parentElement!.parentElement!, {
    childList: true,
  });
  return counter;
}

/** A year of a busy member, loaded while it is scrolled, on a slow phone. The page has to be built. */
export const agendaBench = async (): Promise<Row[]> => {
  const today = dayNumber(new Date());
  const browser = await launchBrowser(findChromium());
  const { page, client, close } = await takePhone(browser, { world: busyYear(today) }, { user: emma });
  try {
    await page.goto(`${client}#/user/agenda`);
    await page.getByRole('link', { name: 'Work from' }).first().waitFor();
    const counter = await page.evaluateHandle(countDrawnEntries);
    const devTools = await slowDown(page);
    const fling = () =>
      getLongestTask(
        page,
        async () => void (await devTools.send('Input.synthesizeScrollGesture', FLING)),
        'tdur',
      );

    const times: number[] = [];
    let days = 0;
    while (days < DAYS) {
      times.push(await fling());
      const reached = (await getTopDay(page)) - today;
      if (!(reached > days)) throw new Error(`The agenda is stuck after ${days} days`);
      days = reached;
    }
    const { drawn } = await counter.jsonValue();

    await page.locator('[role="link"]:has([aria-label$="%"])').first().locator('..').evaluate(scrollPlainly);
    const plainTimes: number[] = [];
    while (plainTimes.length < PLAIN_FLINGS) plainTimes.push(await fling());
    const longest = { unit: 'ms', value: Math.max(...times) } as const;
    return [
      { name: 'longest task in a year of an agenda, slowed down', ...longest, limit: 50 },
      { name: 'the same, beside finished rows', ...longest, yardstick: Math.max(...plainTimes), limit: 3 },
      {
        name: 'its entries, beside those drawn',
        unit: 'rows',
        value: days * ENTRIES_A_DAY,
        yardstick: drawn,
        limit: 1.1,
      },
    ];
  } finally {
    await close();
    await browser.close();
  }
};
