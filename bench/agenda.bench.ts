import type { Page } from 'playwright-core';
import { dayNumber, dayText } from '@/data/time/days';
import { launchBrowser, takePhone } from '../e2e/phone';
import { aProject, aTask, emma, world } from '../service/testing';
import { findChromium } from '../tools/chromium';
import { median, type Row } from './compare';
import { SLOWDOWN } from './engines/slowBrowser';
import { scrollPlainly } from './inPage';
import { getLongestTask } from './trace';

const ENTRIES_A_DAY = 10;
const DAYS_A_TASK = 14;
const DAYS = 365;
const LONGEST_STEP = 50;
/** About a month. */
const FLING = { x: 190, y: 500, speed: 5000, yDistance: -25_000 };
const PLAIN_FLINGS = 3;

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

/** Short steps are easy for a list that draws nothing. Gives what tells how much of it was blank since it was last asked. */
function watchGaps() {
  const rows = document.querySelector('[role="link"]:has([aria-label$="%"])')!.parentElement!.parentElement!;
  const list = rows.parentElement!.parentElement!;
  const height = list.clientHeight;
  const shares: number[] = [];
  list.addEventListener('scroll', () => {
    const { style } = rows.lastElementChild as HTMLElement;
    const end = Number.parseFloat(style.top) + Number.parseFloat(style.height);
    shares.push(Math.min(1, Math.max(0, (list.scrollTop + height - end) / height)));
  });
  return () => {
    const taken = shares.splice(0);
    return (100 * taken.reduce((sum, share) => sum + share)) / taken.length;
  };
}

/**
 * A year of a busy member, loaded while it is scrolled. The page has to be built. Every other month is on a slow phone:
 * a busy machine disturbs the slowing, but hardly the months at full speed.
 */
export const agendaBench = async (): Promise<Row[]> => {
  const today = dayNumber(new Date());
  const browser = await launchBrowser(findChromium());
  const { page, client, close } = await takePhone(browser, { world: busyYear(today) }, { user: emma });
  try {
    await page.goto(`${client}#/user/agenda`);
    await page.getByRole('link', { name: 'Work from' }).first().waitFor();
    const gaps = await page.evaluateHandle(watchGaps);
    const devTools = await page.context().newCDPSession(page);
    const setRate = (rate: number) => devTools.send('Emulation.setCPUThrottlingRate', { rate });
    const fling = (rate: number) =>
      getLongestTask(
        page,
        async () => {
          await setRate(rate);
          await devTools.send('Input.synthesizeScrollGesture', FLING);
          // Or handing over the trace takes longer than the fling.
          await setRate(1);
        },
        'tdur',
      );

    const paces = [
      { name: 'at full speed', rate: 1, steps: [] as number[], blanks: [] as number[] },
      { name: 'slowed down', rate: SLOWDOWN, steps: [] as number[], blanks: [] as number[] },
    ];
    for (let round = 0, days = 0; days < DAYS; round++) {
      const { rate, steps, blanks } = paces[round % paces.length]!;
      steps.push(await fling(rate));
      blanks.push(await gaps.evaluate((getBlank) => getBlank()));
      const reached = (await getTopDay(page)) - today;
      if (!(reached > days)) throw new Error(`The agenda is stuck after ${days} days`);
      days = reached;
    }

    await page.locator('[role="link"]:has([aria-label$="%"])').first().locator('..').evaluate(scrollPlainly);
    const plainSteps: number[] = [];
    while (plainSteps.length < PLAIN_FLINGS) plainSteps.push(await fling(SLOWDOWN));

    return paces.flatMap(({ name, rate, steps, blanks }): Row[] => {
      const step = { unit: 'ms', limit: (LONGEST_STEP * rate) / SLOWDOWN, isAbsolute: true } as const;
      const yardstick = rate === SLOWDOWN ? median(plainSteps) : undefined;
      return [
        { name: `${name}, longest step of a usual month`, ...step, value: median(steps), yardstick },
        { name: `${name}, longest step of all`, ...step, value: Math.max(...steps) },
        { name: `${name}, blank part of the list`, unit: '%', value: median(blanks), limit: 10 },
      ];
    });
  } finally {
    await close();
    await browser.close();
  }
};
