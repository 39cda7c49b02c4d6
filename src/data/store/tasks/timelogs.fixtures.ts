import { aMember, aProject, aTask, emma, type SomeTask, signIn, world } from '@/testing/signedIn';
import { fetchCurrentProject } from '../projects/currentProject.records';
import { getMemberTimelogs } from './memberTimelogs';
import { openTask } from './openTask.fixtures';
import { link, spanOf } from './tasks.fixtures';
import { fetchTask } from './tasks.records';

const hours = (...days: [offset: number, length: number][][]) => ({
  name: '',
  isTemplate: false,
  days: days.map((blocks, weekday) => ({
    weekday: weekday as 0,
    timeblocks: blocks.map(([offset, length]) => ({ offset, length })),
  })),
});
const whole: [number, number][] = [[32, 32]];
const half: [number, number][] = [[32, 16]];

/** Her own hours are not those of the project, which alone say where time goes. */
export const anna = aMember({ name: 'Anna Berg', calendar: hours(half, half, [], [], [], half, []) });

export const day = (date: string) => ({ periodType: 'd', periodDate: `2024-${date}` }) as const;
export const week = (date: string) => ({ periodType: 'w', periodDate: `2024-${date}` }) as const;

const at = (date: string) => ({ date: `2024-${date}`, offset: 0, unit: 'd', lastModified: '' }) as const;
export const lasting = (start: string, finish: string, length: number) =>
  ({
    planningMode: 'sl',
    isAnytime: false,
    unit: 'd',
    length,
    start: at(start),
    finish: at(finish),
  }) as const;

/**
 * Anna's time on a task. Another, with a day of Emma's, follows it from Wednesday 6 March. Fridays are half days, and
 * Wednesday 13 March is off.
 */
export async function openTime(given: Partial<SomeTask> = {}) {
  const paint = aTask({ members: [anna], ...given });
  const hang = aTask({
    ...{ name: 'Hang pictures', members: [emma], ...lasting('03-06', '03-07', 1) },
    timelogs: [{ who: emma, unit: 'd', ...day('03-06'), estimated: 4 }],
  });
  const house = aProject({
    members: [{ who: anna, level: 2 }],
    calendar: hours(whole, whole, whole, whole, half, [], []),
    offDays: ['2024-03-13'],
    imputations: [
      { id: 'inside', date: '2024-03-11', label: 'Inside' },
      { id: 'outside', date: '2024-03-04', label: 'Outside' },
    ],
    tasks: [paint, hang],
    links: [link(paint.id, hang.id)],
  });
  const opened = await openTask(world({ members: [anna], projects: [house] }), house, paint);
  const { app, service, ofTask } = opened;
  const ofAnna = { ...ofTask, memberId: anna.id };

  const read = ({ store }: typeof app, taskId: string) => {
    const task = store.collections.get('tasks').getEntity(taskId)!;
    const timelogs = store.collections
      .get('taskTimelogs')
      .getEntities(task.timelogsIds)
      .map(({ periodDate, estimated, achieved, remaining, unit }) => {
        const amounts = [estimated, achieved, remaining].join('/').replace(/\/+$/, '');
        return `${periodDate?.slice(5) ?? 'all'}: ${amounts}${unit}`;
      });
    const { completion, length, timelog, timelogInHours, timeOffset } = task;
    const time = timelogs.sort().join(', ');
    return { time, span: spanOf(task), completion, length, timelog, timelogInHours, timeOffset };
  };
  const look = (at = app) => ({ ...read(at, paint.id), next: read(at, hang.id) });
  /** What somebody sees who signs in now. */
  const lookAfresh = async () => {
    const fresh = await signIn(service);
    await fresh.fetch(fetchCurrentProject({ projectId: house.id }));
    for (const { id } of [paint, hang]) await fresh.fetch(fetchTask({ projectId: house.id, taskId: id }));
    return look(fresh);
  };
  return { ...opened, ofAnna, look, lookAfresh, getTimelogs: () => getMemberTimelogs(app.store, ofAnna) };
}
