import { camelToSnake } from '@/data/manager/path';
import type { Store } from '@/data/manager/storeTypes';
import { EVENTWHAT_TASKTIMELOG, TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import { idOf } from '@/data/model/idOf';
import type { Id, Pricing } from '@/data/model/server';
import type { CustomValue } from '@/data/model/subscriptions';
import type { Timelog } from '@/data/model/timelogs';
import { addHistoryEvent, type EventId, getMemberName } from './historyEvents';
import { describeCustomValueChange, describeTimelogChange, type WrittenTimelog } from './timelogEvents';

export { OFFSET_FIELDS, TIMELOG_FIELDS } from './timelogEvents';

type PeriodDate = Timelog['periodDate'];

const what = EVENTWHAT_TASKTIMELOG;

export function setTaskTimelogHistory(
  store: Store,
  taskId: Id,
  memberId: Id,
  periodDate: PeriodDate,
  eventId: EventId,
) {
  const username = getMemberName(store, memberId);
  addHistoryEvent(store, taskId, { what, eventId, description: '', params: { username, periodDate } });
}

export function setTaskTimelogBudgetHistory(
  store: Store,
  { id, memberId, periodDate }: Timelog,
  pricing: Partial<Pricing>,
  taskId: Id,
) {
  const [[name = '', budgetValue] = []] = Object.entries(pricing);
  addHistoryEvent(store, taskId, {
    what,
    eventId: TASK_EVENT_IDS.tasktimelog.TASK_TIMELOG_PERIOD_BUDGET,
    whatId: id,
    description: camelToSnake(name),
    params: { username: getMemberName(store, memberId), budgetValue, periodDate },
  });
}

/** The custom value as it was, or the new one, whose place in the timelog's list is then -1. */
export function setTaskTimelogCustomFieldsHistory(
  store: Store,
  projectId: Id,
  taskId: Id,
  memberId: Id,
  entry: CustomValue,
  value: unknown,
  index: number,
  periodDate: PeriodDate,
) {
  const { collections } = store;
  const enabled = collections.get('projects').getEntity(projectId)?.timelogCustomFields?.map(idOf);
  const field = collections
    .get('subscriptions')
    .getAllEntities()
    .flatMap(({ customFields }) => customFields)
    .find(({ id }) => id === entry.customField && enabled?.includes(id));
  if (!field) return;
  const { eventId, reported } = describeCustomValueChange(field, entry.content, value, index);
  if (!reported) return;
  addHistoryEvent(store, taskId, {
    what,
    eventId,
    description: String(reported),
    params: {
      username: getMemberName(store, memberId),
      customFieldName: field.label,
      customValues: reported,
      periodDate,
    },
  });
}

export function setTaskTimelogTimeHistory(
  store: Store,
  oldTimelog: Partial<Timelog>,
  values: WrittenTimelog,
  taskId: Id,
  memberId: Id,
) {
  const change = describeTimelogChange(oldTimelog, values);
  if (!change) return;
  const params = { username: getMemberName(store, memberId), ...change.params };
  addHistoryEvent(store, taskId, { what, ...change, params });
}
