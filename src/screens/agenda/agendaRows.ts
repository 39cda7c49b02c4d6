import { areDeeplyEqual } from '@/data/manager/areDeeplyEqual';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Day, Id } from '@/data/model/server';
import { getAgendaTasks } from '@/data/store/accounts/agenda';
import { getMemberWorkHours } from '@/data/store/accounts/memberCalendars.records';
import type { Days } from '@/data/store/accounts/memberTimelogs';
import { derived } from '@/data/store/derived';
import { getFlatItems } from '@/data/store/projects/items.records';
import { getProjectWorkHours } from '@/data/store/tasks/gantt';
import type { KnownRow } from '@/ui/lists/rowWindow';
import type { TimelogField } from '@/ui/timelogs/durations';
import { type AgendaEntry, type EntryProject, getCalendarTimelogs, touches } from './entries';
import { getLoggedHours, inOrderOfDay } from './entryHours';
import { daysOfMonth, listDays, type Month } from './months';
import { DAY_HEIGHT, getEntryHeight } from './sizes';

export interface Display {
  displayAssignedTasks: boolean;
  displayTimelogs: boolean;
  field: TimelogField;
}

/** The heading of a day, whose key is that day, or one of its entries. */
export interface AgendaRow extends KnownRow {
  day: Day;
  entry?: AgendaEntry;
}

function getProjects(store: Store, projectIds: Iterable<Id>) {
  const { items } = getFlatItems.select({ store, param: undefined });
  const projects = new Map<Id, EntryProject>();
  for (const id of projectIds) {
    const workHours = getProjectWorkHours(store, id);
    const found = items.find(({ project }) => project === id);
    const item = found && {
      color: found.color,
      projectName: found.projectName,
      projectIsPro: found.projectIsPro,
    };
    if (workHours) projects.set(id, { workHours, item });
  }
  return projects;
}

/** All that has been loaded of a member's days. */
export const getAgenda = selector(({ store, param }: { store: Store; param: { memberId: Id } }) => {
  const tasks = getAgendaTasks(store, param.memberId);
  return {
    tasks,
    projects: getProjects(store, new Set(tasks.map(({ project }) => project))),
    ...getMemberWorkHours.select({ store, param }),
  };
});

type Source = ReturnType<typeof getAgenda.select> & { display: Display };

function countOtherLines(entry: AgendaEntry, field: TimelogField) {
  if (entry.isOff) return 1;
  if (!entry.task.name || !entry.project.item) return 0;
  return getLoggedHours(entry, field).start == null ? 2 : 3;
}

function getRows(window: Days, entries: readonly AgendaEntry[], field: TimelogField) {
  const byDay = new Map(listDays(window).map((day) => [day, [] as AgendaEntry[]]));
  for (const entry of entries) byDay.get(entry.day)?.push(entry);
  return [...byDay].flatMap(([day, ofDay]): AgendaRow[] => [
    { key: day, day, height: DAY_HEIGHT },
    ...inOrderOfDay(ofDay, field).map((entry) => ({
      key: entry.key,
      day,
      height: getEntryHeight(countOtherLines(entry, field)),
      entry,
    })),
  ]);
}

/** The rows of one month, which are empty days at first. */
export function createMonth(month: Month) {
  const window = daysOfMonth(month);
  let rows = getRows(window, [], 'NONE');
  const workOut = derived((_: Days, { display, ...source }: Source) => {
    const { displayAssignedTasks, displayTimelogs, field } = display;
    const timelogField = displayTimelogs ? field : 'NONE';
    const entries = getCalendarTimelogs({ ...source, displayAssignedTasks, timelogField, window });
    const known = new Map(rows.map((row) => [row.key, row]));
    return getRows(window, entries, field).map((row) =>
      areDeeplyEqual(known.get(row.key), row) ? known.get(row.key)! : row,
    );
  });
  return {
    getRows: () => rows,
    /** News of other months cost nothing, and a row that looks as before is the one from before. */
    follow({ tasks, ...source }: Source) {
      rows = workOut(window, { ...source, tasks: tasks.filter((task) => touches(task, window)) });
    },
  };
}
