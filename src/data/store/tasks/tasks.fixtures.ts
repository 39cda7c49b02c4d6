import { DataStore } from '@/data/manager/DataStore';
import { collectionsDefs, rootDef, type Task, type TaskPayload } from '@/data/model';
import type { Link, Tasklist, Timelog } from '@/data/model/server';
import { idsOf } from '../idLists';
import { initAnchors, initGanttLinks } from './gantt';
import { setTasks } from './tasks';

export const project = 'house';

interface Given {
  tasks: TaskPayload[];
  links?: Link[];
  tasklists?: (Pick<Tasklist, 'id'> & Record<string, unknown>)[];
  isPro?: boolean;
}

/** A store with one loaded project, which is worked on from Monday to Friday. */
export function storeWith({ tasks, links = [], tasklists = [], isPro = true }: Given) {
  const store = new DataStore({ rootDef, collectionsDefs }).typed;
  const { collections } = store;
  collections.get('projects').setEntity({
    id: project,
    name: 'House',
    isPro,
    calendar: { name: '', isTemplate: false, days: [] },
    linksIds: idsOf(links),
    tasklistsIds: idsOf(tasklists),
  });
  collections.get('links').setEntities(links);
  collections.get('tasklists').setEntities(tasklists);
  setTasks(
    store,
    tasks.map((task) => ({ project, ...task })),
  );
  initGanttLinks(store, links);
  initAnchors(store, project, idsOf(tasks));
  return { store, getTask: (id: string) => collections.get('tasks').getEntity(id)! };
}

export const link = (from: string, to: string, frozenLength: number | null = null): Link => ({
  id: `${from}>${to}`,
  taskFrom: from,
  taskTo: to,
  linkType: 0,
  frozenLength,
  frozenUnit: frozenLength === null ? null : 'd',
});

const slot = (day: string) => ({ date: `2024-${day}`, offset: 0, unit: 'd' as const, lastModified: '' });

/** A plan in days. */
export const planned = (start: string, finish: string, length: number) =>
  ({
    planningMode: 'sl',
    isAnytime: false,
    unit: 'd',
    length,
    start: slot(start),
    finish: slot(finish),
  }) as const;

export const lasting = (id: string, ...plan: Parameters<typeof planned>): TaskPayload => ({
  id,
  ...planned(...plan),
});

export const aTimelog = (fields: Partial<Timelog>) => ({ unit: 'd', ...fields }) as Timelog;

export const spanOf = ({ gantt }: Task) => `${gantt.start?.date.slice(5)} to ${gantt.finish?.date.slice(5)}`;
