import { launchBrowser, takePhone } from '../e2e/phone';
import { aMember, aProject, aTask, emma, type Person, world } from '../service/testing';
import { dayNumber, dayText } from '../src/data/time/days';
import { findChromium } from '../tools/chromium';
import type { Row } from './compare';
import { settle } from './settle';
import { getLongestTask } from './trace';

const ROUNDS = 3;
const SLOWDOWN = 4;
const FIRST_DAY = dayNumber('2025-01-06');

const dayAt = (days: number) => ({
  date: dayText(FIRST_DAY + days),
  offset: 0,
  unit: 'd' as const,
  lastModified: '2025-01-01T12:00:00Z',
});

const periodsOf = (who: Person, count: number, daysApart: number) =>
  Array.from({ length: count }, (_, index) => ({
    who,
    periodDate: dayAt(index * daysApart).date,
    estimated: 8,
    achieved: 6,
  }));

/** Over two years Emma has time on every day, and 59 others in every fourth week. */
const crowdedTask = () => {
  const members = Array.from({ length: 59 }, (_, index) => aMember({ name: `Helper ${index + 1}` }));
  const task = aTask({
    planningMode: 'sl',
    unit: 'd',
    length: 522,
    start: dayAt(0),
    finish: dayAt(730),
    members: [emma, ...members],
    comments: Array.from(
      { length: 200 },
      (_, index) => `Thought ${index + 1}. ${'And another. '.repeat(index % 9)}`,
    ),
    timelogs: [...periodsOf(emma, 730, 1), ...members.flatMap((member) => periodsOf(member, 26, 28))],
  });
  const project = aProject({ members: members.map((who) => ({ who, level: 2 })), tasks: [task] });
  return { world: world({ members, projects: [project] }), at: `/project/${project.id}/task/${task.id}` };
};

/** The longest steps of the main thread in the tabs of a task, on a slow phone. It needs the page to be built. */
export const taskBench = async (): Promise<Row[]> => {
  const { at, ...options } = crowdedTask();
  const browser = await launchBrowser(findChromium());
  const { page, context, client, close } = await takePhone(browser, options, { user: emma });
  try {
    await page.goto(`${client}#${at}`);
    await page.getByText('200 comments').waitFor();
    const devTools = await context.newCDPSession(page);
    await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });

    const scroll = async () => {
      for (const yDistance of [-3000, 3000]) {
        await devTools.send('Input.synthesizeScrollGesture', { x: 190, y: 600, yDistance, speed: 3000 });
      }
    };
    const least = new Map<string, number>();
    const measure = async (name: string, act: () => Promise<void>) => {
      await settle(page);
      const longest = await getLongestTask(page, async () => {
        await act();
        await settle(page);
      });
      least.set(name, Math.min(longest, least.get(name) ?? longest));
    };
    // Looking for an element is work of the main thread, too: it is done before the measuring begins.
    const measureTap = async (name: string, role: 'tab' | 'button', label: string) => {
      const { x, y } = (await page.getByRole(role, { name: label, exact: true }).first().boundingBox())!;
      await measure(name, () => page.touchscreen.tap(x + 10, y + 10));
    };

    for (let round = 0; round < ROUNDS; round++) {
      await measureTap('opening the plan', 'tab', 'When');
      await page.getByText('Task start').waitFor();
      await measureTap('opening 60 members', 'tab', 'Who');
      await measure('scrolling the members', scroll);
      await measureTap('opening two years of periods', 'button', 'Timelog');
      await page.getByText('Add a period').waitFor();
      await measure('scrolling the periods', scroll);
      await measureTap('opening 200 comments', 'tab', 'What');
      await page.getByText('200 comments').waitFor();
      await measure('scrolling the comments', scroll);
    }
    return [...least].map(([name, value]) => ({
      name: `slowed down, longest step of ${name}`,
      unit: 'ms',
      value,
      limit: 50,
    }));
  } finally {
    await close();
    await browser.close();
  }
};
