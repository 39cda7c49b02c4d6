import { describe, expect, it } from 'vitest';
import { WorkHours } from '../time';
import {
  accountsDef,
  itemsDef,
  membershipsDef,
  projectsDef,
  taskActionsDef,
  tasklistsDef,
  tasksDef,
  taskTimelogsDef,
  userDef,
} from '.';

/** Setters are called through the store with merged records; the cases hold only the fields they are about. */
const set = (def: { entitySetter?: unknown }, entity: object) =>
  (def.entitySetter as (entity: object) => object)(entity);

const monday = { weekday: 0, timeblocks: [{ offset: 36, length: 12 }] };
const sunday = { weekday: 6, timeblocks: [] };
const calendar = { name: 'Office', isTemplate: false, days: [monday, sunday] };
const preparedDays = [
  { weekday: 0, jsWeekday: 1, isWorked: true, timeblocks: [{ id: '0_36_12', offset: 36, length: 12 }] },
  { weekday: 6, jsWeekday: 0, isWorked: false, timeblocks: [] },
];
const prepared = { ...calendar, days: preparedDays, workHours: new WorkHours(preparedDays, ['2026-03-09']) };

describe('an entity is stored', () => {
  it.each([
    [
      'a task without what lives in other collections',
      tasksDef,
      {
        id: '1',
        comments: [{ id: 'c' }],
        start: null,
        tasklist: 'l',
        defaultAttachment: {},
        timeblock: { length: 1 },
      },
      { id: '1' },
    ],
    [
      'a task with an emptied timeblock',
      tasksDef,
      { id: '1', timeblock: null },
      { id: '1', timeblock: null },
    ],
    [
      'a task without the nulls of its rare fields',
      tasksDef,
      { id: '1', length: null, reminderOffset: 0, reminderDate: null, recurringRule: null },
      { id: '1', length: null, reminderOffset: 0 },
    ],
    [
      'a timelog without the nulls of its rare fields',
      taskTimelogsDef,
      { id: '1', estimated: null, startOffset: 0, finishOffset: null, pricing: null },
      { id: '1', estimated: null, startOffset: 0 },
    ],
    [
      'a project with its working hours',
      projectsDef,
      { id: 'p', calendar, offDays: ['2026-03-09'], tasks: [{ id: '1' }], labels: [], fromTemplate: null },
      { id: 'p', calendar: prepared, offDays: ['2026-03-09'] },
    ],
    ['an account without a calendar', accountsDef, { id: 'a', calendar: null }, { id: 'a', calendar: null }],
    [
      'a list without an icon',
      tasklistsDef,
      { id: 'l', icon: null, tasks: [] },
      { id: 'l', icon: 'icon-list' },
    ],
    ['a list that says nothing of its icon', tasklistsDef, { id: 'l' }, { id: 'l' }],
    [
      'an action with its member',
      taskActionsDef,
      { id: 'a', position: 3, member: { id: 'm' } },
      { id: 'a', memberId: 'm' },
    ],
    [
      'an action of nobody',
      taskActionsDef,
      { id: 'a', memberId: 'm', member: null },
      { id: 'a', memberId: null },
    ],
    [
      'an action that says nothing of its member',
      taskActionsDef,
      { id: 'a', memberId: 'm' },
      { id: 'a', memberId: 'm' },
    ],
    [
      'an invitation with its member',
      membershipsDef,
      { id: 'i', member: { id: 'm' } },
      { id: 'i', member: 'm' },
    ],
    [
      'an invitation that nobody has answered',
      membershipsDef,
      { id: 'i', member: null },
      { id: 'i', member: null },
    ],
    [
      'an item with its current colour',
      itemsDef,
      { id: 'i', color: 'A7D163', parent: null, position: 2 },
      { id: 'i', color: '00E38F' },
    ],
    [
      'a user who has just signed in',
      userDef,
      {
        id: 'u',
        key: '0123456789abcdef',
        firstName: 'Ada',
        lastName: 'Moss',
        mySubscriptions: [],
        offDays: [],
      },
      {
        id: 'u',
        firstName: 'Ada',
        lastName: 'Moss',
        fullName: 'Ada Moss',
        loggedOut: false,
        tokenKey: '01234567',
        sessionId: 'u#01234567',
      },
    ],
    [
      'a user with one name',
      userDef,
      { id: 'u', firstName: 'Ada', lastName: null },
      { id: 'u', firstName: 'Ada', lastName: null, fullName: 'Ada', loggedOut: false },
    ],
    ['a token without a user', userDef, { key: '0123456789', loggedOut: true }, { loggedOut: true }],
  ])('as %s', (_, def, incoming, stored) => {
    const asReceived = structuredClone(incoming);
    const result = set(def, incoming);
    expect(result).toStrictEqual(stored);
    expect(set(def, result)).toStrictEqual(stored);
    expect(incoming).toStrictEqual(asReceived);
  });
});

describe('a prepared calendar', () => {
  const stored = set(projectsDef, { id: 'p', calendar, offDays: [] }) as { calendar: typeof prepared };

  it('stays the same record while neither its days nor the off days change', () => {
    expect((set(projectsDef, { ...stored, name: 'Roof' }) as typeof stored).calendar).toBe(stored.calendar);
  });

  it('follows new off days and new days', () => {
    const isWorked = (change: object) =>
      (set(projectsDef, { ...stored, ...change }) as typeof stored).calendar.workHours.isWorkingDay(
        '2026-03-09',
      );
    expect(isWorked({})).toBe(true);
    expect(isWorked({ offDays: ['2026-03-09'] })).toBe(false);
    expect(isWorked({ calendar: { ...stored.calendar, days: [sunday] } })).toBe(false);
  });
});
