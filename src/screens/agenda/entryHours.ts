import { timeUnitsKeys } from '@/data/time';
import { t } from '@/i18n';
import { byName } from '@/i18n/alphabet';
import { hourLabel } from '@/ui/pickers/hourLabel';
import type { TimelogField } from '@/ui/timelogs/durations';
import type { AgendaEntry, OffEntry, TaskEntry } from './entries';

/** In quarter hours from midnight. */
interface Span {
  start?: number | null;
  finish?: number | null;
}

/** The hours that were entered with the time. */
export function getLoggedHours(entry: TaskEntry, field: TimelogField): Span {
  if (field === 'PLANNED') return { start: entry.startOffset, finish: entry.finishOffset };
  if (field === 'ACHIEVED') return { start: entry.achievedStartOffset, finish: entry.achievedFinishOffset };
  return {};
}

/** What the task's plan says of the day. Working hours fill in the rest, unless it may be done at any time. */
function getPlannedHours({ task, project: { workHours }, day }: TaskEntry, isAnytime: boolean): Span {
  const { start, finish } = task.gantt;
  const usual = isAnytime ? {} : { start: workHours.getOpenAt(day), finish: workHours.getCloseAt(day) };
  return {
    start: start?.date === day ? start.offset : usual.start,
    finish: finish?.date === day ? finish.offset : usual.finish,
  };
}

function getPlace(entry: AgendaEntry, field: TimelogField): Span & { name?: string | null } {
  if (entry.isOff) return { start: entry.start.offset, finish: entry.finish.offset };
  const { name, gantt, isAnytime } = entry.task;
  const logged = getLoggedHours(entry, field);
  if (logged.start && logged.finish) return { ...logged, name };
  if (gantt.start?.unit === timeUnitsKeys.days) return { name };
  return { ...getPlannedHours(entry, isAnytime !== false), name };
}

const missingLast = (one: unknown, other: unknown) => Number(one == null) - Number(other == null);

function comparePlaces(one: ReturnType<typeof getPlace>, other: ReturnType<typeof getPlace>) {
  const byFinish = (one.finish ?? 0) - (other.finish ?? 0);
  if (one.start != null && other.start != null) return one.start - other.start || byFinish;
  const byPresence = missingLast(one.start, other.start) || missingLast(one.finish, other.finish);
  if (byPresence !== 0 || one.finish != null) return byPresence || byFinish;
  return missingLast(one.name, other.name) || byName(one, other);
}

/** By their hours, then what has none by name. */
export const inOrderOfDay = (entries: readonly AgendaEntry[], field: TimelogField) =>
  entries
    .map((entry) => ({ entry, place: getPlace(entry, field) }))
    .sort((one, other) => comparePlaces(one.place, other.place))
    .map(({ entry }) => entry);

export const spanText = ({ start, finish }: Span) => `${hourLabel(start ?? 0)} - ${hourLabel(finish ?? 0)}`;

export function taskPeriodText(entry: TaskEntry) {
  const { gantt, isAnytime } = entry.task;
  if (!gantt.start?.offset && !gantt.finish?.offset) return t('date.units.day');
  const hours = getPlannedHours(entry, !!isAnytime);
  if (!isAnytime) return spanText(hours);
  if (hours.start != null) return t('agenda.fromHour', { hour: hourLabel(hours.start) });
  if (hours.finish != null) return t('agenda.toHour', { hour: hourLabel(hours.finish) });
  return t('date.units.day');
}

export const offPeriodText = ({ start, finish }: OffEntry) =>
  start.offset || finish.offset
    ? spanText({ start: start.offset, finish: finish.offset })
    : t('date.units.day');
