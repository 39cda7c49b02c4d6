import { addDays } from 'date-fns/addDays';
import { subDays } from 'date-fns/subDays';
import { expect, it, vi } from 'vitest';
import type { Task } from '@/data/model';
import { formatDate } from '@/data/time';
import { getTaskFilterCallback, type TaskFilter, taskFilters } from './filters';

const NOON = new Date(2025, 4, 14, 12);
const at = (date: Date, offset: number) => ({ finish: { date: formatDate(date), offset, unit: 'h' } });

const tasks: Record<string, object> = {
  plain: { completion: 0 },
  late: {
    completion: 40,
    planningMode: 'f',
    gantt: at(subDays(NOON, 1), 68),
    assignedMembers: [{ id: 'm1' }],
  },
  'due tonight': { completion: 0, planningMode: 'sl', gantt: at(NOON, 72), assignedMembers: [{ id: 'm2' }] },
  done: { completion: 100, planningMode: 's', gantt: at(subDays(NOON, 9), 68), assignedMembers: [] },
  milestone: { completion: 0, isAnchor: true, planningMode: 'l', gantt: at(addDays(NOON, 9), 68) },
  secret: { completion: 0, hasAccess: false, isAnchor: true },
  'not loaded': { isAnchor: true },
};

const shown = (filters: Partial<Parameters<typeof getTaskFilterCallback>[0]>) => {
  const isShown = getTaskFilterCallback({ taskFilter: 'ALL', ...filters });
  return Object.entries(tasks)
    .filter(([id, task]) => isShown({ id, hasAccess: true, ...task } as Task))
    .map(([id]) => id);
};

const all = ['plain', 'late', 'due tonight', 'done', 'milestone'];
const chosen: Record<TaskFilter, string[]> = {
  ALL: all,
  NOT_COMPLETED: ['plain', 'late', 'due tonight', 'milestone'],
  COMPLETED: ['done'],
  LATE: ['late'],
  PLANNED: ['late', 'due tonight', 'done'],
  NOT_PLANNED: ['plain', 'milestone'],
  ANCHORED: ['milestone'],
  NOT_ANCHORED: ['plain', 'late', 'due tonight', 'done'],
};

it.each(Object.values(taskFilters))('%s', (taskFilter) => {
  vi.useFakeTimers({ now: NOON });
  expect(shown({ taskFilter })).toEqual(chosen[taskFilter]);
  vi.useRealTimers();
});

it.each([
  ['one member', { memberFilter: 'm1' }, ['late']],
  ['nobody', { memberFilter: 'NO_MEMBER' }, ['plain', 'done', 'milestone']],
  ['a member without tasks', { memberFilter: 'm3' }, []],
  ['both filters', { memberFilter: 'm2', taskFilter: 'PLANNED' }, ['due tonight']],
  ['milestones, whoever is on them', { memberFilter: 'm1', taskFilter: 'ANCHORED' }, ['milestone']],
  ['repetitions to come', { filteredTaskIds: ['plain', 'done'] }, ['late', 'due tonight', 'milestone']],
  ['a filter of another version', { taskFilter: 'SOMETHING' as TaskFilter }, all],
] satisfies [string, Parameters<typeof shown>[0], string[]][])('%s', (_, filters, expected) => {
  expect(shown(filters)).toEqual(expected);
});
