import { describe, expect, test } from 'vitest';
import { getCompletionFromTotals } from '@/data/rules';
import { startAfter } from '@/data/rules/lags';
import { compareTimeslots } from '@/data/time';
import { workHoursOf } from '../changes/plans';
import { createService } from '../service';
import type { State } from '../state';
import { type SeedName, seeds } from '.';
import { totalsOf } from './team/timelogs';

const now = () => new Date('2026-03-11T09:30:00Z');
const start = (seed: SeedName) => createService({ seed, now, log: () => {} });

/** Every id in a value, whether it stands as a key or as a text. */
function* idsIn(value: unknown): Generator<string> {
  if (typeof value === 'string') {
    if (/^[a-z]+-\d+$/.test(value)) yield value;
  } else if (value instanceof Map) {
    for (const entry of value) yield* idsIn(entry);
  } else if (typeof value === 'object' && value !== null && !ArrayBuffer.isView(value)) {
    for (const [key, field] of Object.entries(value)) {
      yield* idsIn(key);
      yield* idsIn(field);
    }
  }
}

const missingIds = (state: State) => {
  const { users, accounts, members, memberships, organisations, items, projects, tasklists, tasks } = state;
  const known: Record<string, Map<string, unknown>> = {
    ...{ user: users, account: accounts, member: members, membership: memberships },
    ...{ organisation: organisations, item: items, project: projects, tasklist: tasklists, task: tasks },
    attachment: state.files,
  };
  return [...new Set(idsIn(state))].filter((id) => known[id.split('-')[0]!]?.has(id) === false);
};

const sorted = (ids: string[]) => ids.toSorted();

describe.each(Object.keys(seeds) as SeedName[])('the seed "%s"', (seed) => {
  const { state } = start(seed);

  test('names nothing that is not there', () => {
    expect(missingIds(state)).toEqual([]);
    for (const task of state.tasks.values()) {
      const project = state.projects.get(task.project)!;
      const labels = project.labels.map(({ id }) => id);
      const people = project.members.map(({ id }) => id);
      expect(labels).toEqual(expect.arrayContaining(task.labels));
      expect(people).toEqual(expect.arrayContaining(task.members.map(({ id }) => id)));
    }
  });

  test('keeps each task in one place', () => {
    for (const project of state.projects.values()) {
      const tasklists = project.tasklists.map((id) => state.tasklists.get(id)!);
      expect(sorted(tasklists.flatMap(({ gantt }) => gantt))).toEqual(sorted(project.gantt));
      for (const { id, open, completed, gantt } of tasklists) {
        expect(sorted([...open, ...completed])).toEqual(sorted(gantt));
        const tasks = gantt.map((task) => state.tasks.get(task)!);
        expect(tasks.every((task) => task.tasklist === id)).toBe(true);
        expect(sorted(completed)).toEqual(
          sorted(tasks.filter((task) => task.completion === 100).map((task) => task.id)),
        );
        const important = open.map((task) => state.tasks.get(task)!.isImportant);
        expect(important).toEqual(important.toSorted((one, other) => Number(other) - Number(one)));
      }
    }
  });

  test('plans no task before it can begin, nor to its own start', () => {
    for (const project of state.projects.values()) {
      const workHours = workHoursOf(project);
      for (const id of project.gantt) {
        const { start, finish } = state.tasks.get(id)!;
        if (start && finish) expect(compareTimeslots(start, finish)).toBe(-1);
      }
      for (const link of project.links) {
        const [before, after] = [state.tasks.get(link.taskFrom)!, state.tasks.get(link.taskTo)!];
        const earliest = startAfter(link, before.finish!, after, workHours);
        const order = compareTimeslots(earliest, after.start);
        expect(order).toBeLessThanOrEqual(0);
        if (link.frozenLength !== null) expect(order).toBe(0);
      }
    }
  });

  test('adds up time by the rules, with one unit for each member on a task', () => {
    for (const task of state.tasks.values()) {
      const totals = totalsOf(task);
      if (totals.isComputedCompletion) expect(task.completion).toBe(getCompletionFromTotals(totals));
      for (const { id, unit } of task.members) {
        const own = task.timelogs.filter(({ memberId }) => memberId === id);
        expect(own.every((timelog) => timelog.unit === unit)).toBe(true);
        const overall = own.filter((timelog) => timelog.periodType === null);
        expect(overall).toHaveLength(own.length > 0 ? 1 : 0);
        const achieved = own.reduce(
          (sum, timelog) => sum + ((timelog.periodType && timelog.achieved) || 0),
          0,
        );
        expect(overall[0]?.achieved ?? 0).toBe(achieved);
      }
    }
  });

  test('is the same at every start, and lets Emma in', async () => {
    const service = start(seed);
    expect([...service.state.tasks.values()]).toEqual([...state.tasks.values()]);
    const response = await service.fetch('/auth/login/', {
      method: 'POST',
      body: JSON.stringify({ email: 'emma.hart@tidewell.example', password: 'Local-only-1!' }),
    });
    expect(response.status).toBe(200);
  });
});
