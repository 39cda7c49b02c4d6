import { describe, expect, it, test } from 'vitest';
import { type SpecialField, TASK_EVENT_IDS } from '@/data/model';
import { setTaskHistory } from './history';
import { updateAssignedMember } from './members.records';
import { storeWith } from './tasks.fixtures';
import { describeCustomValueChange, describeTimelogChange, type WrittenTimelog } from './timelogEvents';
import { anna, day, openTime } from './timelogs.fixtures';
import { updateTimelog } from './timelogs.records';

const { task: events, taskmember, tasktimelog } = TASK_EVENT_IDS;

test('the latest event stands first', () => {
  const { store, getTask } = storeWith({ tasks: [{ id: 'paint', name: 'Paint', completion: 40 }] });
  store.root.setEntity({ id: 'emma' });
  store.collections.get('members').setEntity({ id: 'member', relatedUser: { id: 'emma' } as never });
  setTaskHistory(store, 'paint', events.TASK_RENAME);
  setTaskHistory(store, 'paint', events.TASK_COMPLETION);
  const { receivedTaskHistoryIds, taskHistoryCount } = getTask('paint');
  expect(taskHistoryCount).toBe(2);
  expect(store.collections.get('historyEvents').getEntities(receivedTaskHistoryIds)).toMatchObject([
    { what: 'task', eventId: events.TASK_COMPLETION, description: 40, whoId: 'emma' },
    { eventId: events.TASK_RENAME, description: 'Paint', params: { projectName: 'House' } },
  ]);
});

test("a member's price and that of a day each leave one event, and a refused one none", async () => {
  const timelogs = [{ who: anna, unit: 'd', ...day('03-04'), estimated: 4 } as const];
  const { app, ofAnna, getTimelogs, getEvents } = await openTime({ timelogs });
  const timelogId = getTimelogs().find(({ periodDate }) => periodDate)!.id;
  app.answer(`members/${anna.id}/`, { task: { id: ofAnna.taskId } });
  await app.modify(updateAssignedMember, { ...ofAnna, pricing: { fixedCost: 30 } });
  await app.modify(updateTimelog, { ...ofAnna, timelogId, pricing: { fixedRevenue: 0 } });
  app.answer(`${timelogId}/`, null, 400);
  await expect(app.modify(updateTimelog, { ...ofAnna, timelogId, pricing: { cost: 9 } })).rejects.toThrow();

  expect(getEvents()).toMatchObject([
    {
      what: 'tasktimelog',
      whatId: timelogId,
      eventId: tasktimelog.TASK_TIMELOG_PERIOD_BUDGET,
      description: 'fixed_revenue',
      params: { username: 'Anna Berg', budgetValue: 0, periodDate: '2024-03-04' },
    },
    {
      what: 'taskmember',
      eventId: taskmember.EVENTID_TASKMEMBER_BUDGET,
      description: 'fixed_cost',
      params: { username: 'Anna Berg', budgetValue: 30 },
    },
  ]);
});

describe('the history of a timelog', () => {
  const on = { periodDate: '2024-03-04' };
  it.each<[string, WrittenTimelog, WrittenTimelog, keyof typeof tasktimelog | null, string?, number?]>([
    ['an estimate', {}, { estimated: 8 }, 'TASK_TIMELOG_CREATED', 'estimated', 8],
    ['time planned on a day', {}, { ...on, estimated: 8 }, 'TASK_TIMELOG_CREATED', 'planned', 8],
    ['another amount', { achieved: 2 }, { achieved: 3 }, 'TASK_TIMELOG_UPDATED', 'achieved', 3],
    ['an amount taken back', { achieved: 2 }, { achieved: 0 }, 'TASK_TIMELOG_DELETED', 'achieved', 2],
    ['hours', on, { startOffset: 36 }, 'TASK_TIMELOG_OFFSET_CREATED', 'start_offset', 36],
    [
      'hours taken back',
      { ...on, startOffset: 36 },
      { startOffset: null, finishOffset: null },
      'TASK_TIMELOG_OFFSET_DELETED',
      'start_offset',
      36,
    ],
    [
      'a removal',
      { estimated: 8, achieved: 4, remaining: 4 },
      { deletedTimelog: true },
      'TASK_TIMELOG_DELETED',
      'remaining',
      4,
    ],
    ['no removal of nothing', {}, { deletedTimelog: true }, null],
    ['no other field', {}, { ...on, finishOffset: 40 }, null],
  ])('tells of %s', (_, old, values, event, description, timelogValue) => {
    const change = describeTimelogChange(old, values);
    if (!event) return expect(change).toBeNull();
    expect(change).toMatchObject({ eventId: tasktimelog[event], description, params: { timelogValue } });
  });

  const choices = [
    { id: 'a', text: 'Inside' },
    { id: 'b', text: 'Outside' },
  ];
  it.each<[SpecialField['fieldType'], unknown, unknown, string, unknown]>([
    ['multi', ['a'], ['a', 'b'], 'CREATED', 'Outside'],
    ['multi', ['a', 'b'], ['b'], 'DELETED', 'Inside'],
    ['boolean', true, false, 'BOOLEAN', 'False'],
    ['choices', 'a', 'b', 'UPDATED', 'Outside'],
    ['text', 'old', null, 'DELETED', 'old'],
  ])('tells of a %s field that goes from %s to %s', (fieldType, old, value, event, reported) => {
    const change = describeCustomValueChange({ fieldType, choices } as SpecialField, old as string, value, 0);
    const name = `TASK_TIMELOG_CUSTOMVALUE_${event}` as keyof typeof tasktimelog;
    expect(change).toEqual({ eventId: tasktimelog[name], reported });
  });
});
