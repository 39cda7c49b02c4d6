import { areDeeplyEqual } from '@/data/manager/areDeeplyEqual';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Day, Id } from '@/data/model/server';
import { getAgendaTasks } from '@/data/store/accounts/agenda';
import { getMemberWorkHours } from '@/data/store/accounts/memberCalendars.records';
import { getFlatItems } from '@/data/store/projects/items.records';
import { getProjectWorkHours } from '@/data/store/tasks/gantt';
import type { KnownRow } from '@/ui/lists/rowWindow';
import type { TimelogField } from '@/ui/timelogs/durations';
import { type AgendaEntry, type EntryProject, getCalendarTimelogs } from './entries';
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

/** The entries of a month and of its two neighbours. */
export const getEntriesAround = selector(
  ({ store, param }: { store: Store; param: { memberId: Id; month: Month; display: Display } }) => {
    const { memberId, month, display } = param;
    const tasks = getAgendaTasks(store, memberId);
    return {
      entries: getCalendarTimelogs({
        tasks,
        projects: getProjects(store, new Set(tasks.map(({ project }) => project))),
        ...getMemberWorkHours.select({ store, param: { memberId } }),
        displayAssignedTasks: display.displayAssignedTasks,
        timelogField: display.displayTimelogs ? display.field : 'NONE',
        window: { start: daysOfMonth(month - 1).start, finish: daysOfMonth(month + 1).finish },
      }),
    };
  },
);

function countLines(entry: AgendaEntry, field: TimelogField) {
  if (entry.isOff) return 2;
  if (!entry.task.name || !entry.project.item) return 1;
  return getLoggedHours(entry, field).start == null ? 3 : 4;
}

/** A month's rows. What looks as it did before is the row from before, and so is the whole month. */
export function getMonthRows(
  month: Month,
  entries: readonly AgendaEntry[],
  field: TimelogField,
  before: readonly AgendaRow[] = [],
): readonly AgendaRow[] {
  const byDay = new Map(listDays(daysOfMonth(month)).map((day) => [day, [] as AgendaEntry[]]));
  for (const entry of entries) byDay.get(entry.day)?.push(entry);
  const known = new Map(before.map((row) => [row.key, row]));
  const rows = [...byDay]
    .flatMap(([day, ofDay]): AgendaRow[] => [
      { key: day, day, height: DAY_HEIGHT },
      ...inOrderOfDay(ofDay, field).map((entry) => ({
        key: entry.key,
        day,
        height: getEntryHeight(countLines(entry, field)),
        entry,
      })),
    ])
    .map((row) => (areDeeplyEqual(known.get(row.key), row) ? known.get(row.key)! : row));
  return rows.length === before.length && rows.every((row, index) => row === before[index]) ? before : rows;
}
