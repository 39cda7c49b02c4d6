import { camelToSnake } from '@/data/manager/path';
import { TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import type { Id } from '@/data/model/server';
import { type CustomValue, SPECIAL_FIELDS_TYPES, type SpecialField } from '@/data/model/subscriptions';
import type { Timelog } from '@/data/model/timelogs';

const { tasktimelog: events } = TASK_EVENT_IDS;

/** The amounts of a timelog that the history follows, and the start hours. */
export const TIMELOG_FIELDS = ['estimated', 'achieved', 'remaining'] as const;
export const OFFSET_FIELDS = ['startOffset', 'achievedStartOffset'] as const;

/** What is written to a timelog; `deletedTimelog` marks a removal. */
export type WrittenTimelog = Partial<Timelog> & { deletedTimelog?: unknown };

const pickEvent = (oldValue: unknown, newValue: unknown, [created, updated, deleted]: number[]) =>
  (newValue ? (oldValue ? updated : created) : deleted)!;

const { TASK_TIMELOG_CREATED, TASK_TIMELOG_UPDATED, TASK_TIMELOG_DELETED } = events;
const { TASK_TIMELOG_OFFSET_CREATED, TASK_TIMELOG_OFFSET_UPDATED, TASK_TIMELOG_OFFSET_DELETED } = events;
const amountEvents = [TASK_TIMELOG_CREATED, TASK_TIMELOG_UPDATED, TASK_TIMELOG_DELETED];
const offsetEvents = [TASK_TIMELOG_OFFSET_CREATED, TASK_TIMELOG_OFFSET_UPDATED, TASK_TIMELOG_OFFSET_DELETED];

/** Which field a change of a timelog is about, and what happened to it. */
function findChange(old: Partial<Timelog>, written: WrittenTimelog) {
  const offset = OFFSET_FIELDS.find((field) => written[field] !== undefined);
  if (offset) {
    const eventId = pickEvent(old[offset], written[offset], offsetEvents);
    return { field: offset, eventId, periodDate: old.periodDate };
  }
  const { periodDate } = written;
  const amount = TIMELOG_FIELDS.find((field) => written[field] !== undefined);
  if (amount) {
    return { field: amount, eventId: pickEvent(old[amount], written[amount], amountEvents), periodDate };
  }
  const removed = TIMELOG_FIELDS.findLast((field) => old[field]);
  return written.deletedTimelog !== undefined && removed
    ? { field: removed, eventId: TASK_TIMELOG_DELETED, periodDate }
    : null;
}

/** What the history says when amounts or hours of a timelog change; nothing when it does not follow them. */
export function describeTimelogChange(old: Partial<Timelog>, { unit, ...written }: WrittenTimelog) {
  const change = findChange(old, written);
  if (!change) return null;
  const { field, eventId, periodDate } = change;
  const isDeleted = eventId === TASK_TIMELOG_DELETED || eventId === TASK_TIMELOG_OFFSET_DELETED;
  const timelogValue = (isDeleted ? old : written)[field];
  return {
    eventId,
    whatId: old.id,
    description: field === 'estimated' && periodDate ? 'planned' : camelToSnake(field),
    params: { periodDate, unit: unit ?? old.unit, ...written, [field]: timelogValue, timelogValue },
  };
}

const choicesOf = (content: unknown) => (Array.isArray(content) ? (content as Id[]) : []);

/** What the history says when a custom value of a timelog changes; `index` is -1 for a new one. */
export function describeCustomValueChange(
  field: SpecialField,
  old: CustomValue['content'],
  value: unknown,
  index: number,
) {
  const { TASK_TIMELOG_CUSTOMVALUE_BOOLEAN: changed, TASK_TIMELOG_CUSTOMVALUE_UPDATED: updated } = events;
  const { TASK_TIMELOG_CUSTOMVALUE_CREATED: created, TASK_TIMELOG_CUSTOMVALUE_DELETED: deleted } = events;
  const textOf = (choice: unknown) => field.choices.find(({ id }) => id === choice)?.text;

  if (field.fieldType === SPECIAL_FIELDS_TYPES.BOOLEAN) {
    return { eventId: changed, reported: value ? 'True' : 'False' };
  }
  if (field.fieldType === SPECIAL_FIELDS_TYPES.MULTI) {
    const before = choicesOf(old);
    const after = choicesOf(value);
    const isShorter = after.length < before.length;
    const added = after.length === before.length ? after : after.filter((id) => !before.includes(id));
    const [choice] = isShorter ? before.filter((id) => !after.includes(id)) : added;
    return { eventId: isShorter ? deleted : created, reported: textOf(choice) };
  }
  const isRemoved = index !== -1 && value === null;
  const reported = isRemoved ? old : value;
  return {
    eventId: index === -1 ? created : isRemoved ? deleted : updated,
    reported: field.fieldType === SPECIAL_FIELDS_TYPES.CHOICES ? textOf(reported) : reported,
  };
}
