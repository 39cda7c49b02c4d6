import { describe, expect, it } from 'vitest';
import { permissionLevel } from '@/data/model';
import { getComputedTaskMemberTimelogs } from '@/data/rules/timelogs';
import { entering, isEditable, type RowTimelog, shownValue, TimelogInputFields } from './timelogFields';

const whole = (amounts: RowTimelog) => getComputedTaskMemberTimelogs([{ id: 'whole', ...amounts }])[0]!;
const day = (amounts: RowTimelog) => whole({ periodType: 'd', periodDate: '2024-03-04', ...amounts });

describe('an amount that is typed', () => {
  it.each([
    ['makes the first timelog', 'ESTIMATED', {}, 5, { kind: 'create', amounts: { estimated: 5 } }],
    ['is no news when it is stored', 'ESTIMATED', whole({ estimated: 5 }), 5, undefined],
    ['clears nothing where nothing is', 'ESTIMATED', {}, 0, undefined],
    [
      'takes the timelog along with its last amount',
      'ESTIMATED',
      whole({ estimated: 5 }),
      0,
      { kind: 'delete' },
    ],
    [
      'leaves the other amounts',
      'ESTIMATED',
      whole({ estimated: 5, achieved: 0 }),
      null,
      { kind: 'update', amounts: { estimated: null } },
    ],
    [
      'stores 0 as achieved',
      'ACHIEVED',
      whole({ estimated: 5 }),
      0,
      { kind: 'update', amounts: { achieved: 0 } },
    ],
    ['does not clear an achieved 0', 'ACHIEVED', whole({ achieved: 0 }), null, undefined],
    [
      'fixes a remainder that was worked out',
      'REMAINING',
      whole({ estimated: 5 }),
      5,
      { kind: 'update', amounts: { remaining: 5 } },
    ],
    [
      'deletes nothing for a remainder that was worked out',
      'REMAINING',
      whole({ estimated: 5 }),
      null,
      undefined,
    ],
    ['is spread over a period', 'PLAN', day({}), 2, { kind: 'dispatch', amounts: { estimated: 2 } }],
    [
      'leaves a period standing',
      'ACHIEVED',
      day({ achieved: 2 }),
      null,
      { kind: 'dispatch', amounts: { achieved: null } },
    ],
    ['is refused where nothing can be planned', 'PLAN', day({ maxPlan: 0 }), 2, { kind: 'beyondLimits' }],
    [
      'is achieved where nothing can be planned',
      'ACHIEVED',
      day({ maxPlan: 0 }),
      2,
      { kind: 'dispatch', amounts: { achieved: 2 } },
    ],
  ] as const)('%s', (_, field, timelog, quarters, change) => {
    expect(entering(field, timelog, quarters)).toEqual(change);
  });
});

const { write, readOnly, disabled } = permissionLevel;
const periods = [{ periodDate: '2024-03-04' }];

it.each([
  ['an editor', write, { timelogs: [] }, whole({}), ['ESTIMATED', 'ACHIEVED', 'REMAINING']],
  ['an editor, beside periods', write, { timelogs: periods }, whole({}), ['ESTIMATED', 'REMAINING']],
  ['an editor, on a period', write, { timelogs: periods }, day({}), ['ACHIEVED', 'PLAN']],
  ['a reader, of his own', readOnly, { isUser: true, timelogs: [] }, whole({}), ['ACHIEVED', 'REMAINING']],
  ['a reader, of another', readOnly, { timelogs: [] }, whole({}), []],
  ['somebody without access', disabled, { isUser: true, timelogs: [] }, whole({}), []],
  ['an editor, of the whole task', write, undefined, whole({}), []],
])('what %s may change', (_, level, member, timelog, fields) => {
  const editable = Object.values(TimelogInputFields).filter((field) =>
    isEditable(field, timelog, member, level),
  );
  expect(editable).toEqual(fields);
});

it.each([
  ['PERCENT', whole({ estimated: 12, achieved: 4, total: 12 }), {}, 33.33],
  ['PERCENT', whole({ remaining: 0 }), {}, 100],
  ['PERCENT', whole({ estimated: 12 }), {}, null],
  ['DURATION', {}, { length: 6, unit: 'h' }, 1.5],
  ['DURATION', {}, { length: 6, unit: 'd' }, 6],
  ['DURATION', {}, { length: 0, unit: 'd' }, null],
] as const)('shows %s (case %#)', (field, timelog, task, value) => {
  expect(shownValue(field, timelog, task)).toBe(value);
});
