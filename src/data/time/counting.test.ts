/*
 * Checks the calendar's counting on random weeks against a plain walk that tries one unit after
 * another. Days and quarter hours are whole numbers here, and become timeslots only to be passed
 * in or compared. A scene holds the calendar under test together with simple predicates for which
 * units count, both made from the same blocks and off days. One test moves by n units in both
 * directions and all four modes, the other measures the distance between two instants.
 */
import fc from 'fast-check';
import { describe, expect, test } from 'vitest';
import { SHIFT_TIMESLOT_MODE, SLOTS_IN_DAY, type Timeslot, WorkHours } from '.';

const { S_TO_F, F_TO_S, S_TO_S, F_TO_F } = SHIFT_TIMESLOT_MODE;

type Unit = 'd' | 'h';

/** Units are numbered from Monday, 1 January 2024. */
const dateOf = (day: number) => new Date(Date.UTC(2024, 0, 1 + day)).toISOString().slice(0, 10);
const timeslotOf = (number: number, unit: Unit): Timeslot => {
  if (unit === 'd') return { date: dateOf(number), offset: 0, unit };
  // Rounding down keeps the offset within 0 to 95 before day 0 too: slot -1 is offset 95 of day
  // -1.
  const day = Math.floor(number / SLOTS_IN_DAY);
  return { date: dateOf(day), offset: number - day * SLOTS_IN_DAY, unit };
};

/**
 * A block can reach past midnight, up to 95 + 40 = 135. The predicates only look at offsets up to
 * 95, so the rest counts for no day.
 */
const block = fc.record({ offset: fc.integer({ min: 0, max: 95 }), length: fc.integer({ min: 1, max: 40 }) });
/**
 * At least one block is required, since a walk through weeks without work would never end. Off
 * days stop 30 days either way, so work is found beyond them.
 */
const scene = fc
  .record({
    blocksByWeekday: fc.array(fc.array(block, { maxLength: 2 }), { minLength: 7, maxLength: 7 }),
    offDays: fc.array(fc.integer({ min: -30, max: 30 }), { maxLength: 40 }),
    unit: fc.constantFrom<Unit>('d', 'h'),
    isAnytime: fc.boolean(),
  })
  .filter(({ blocksByWeekday }) => blocksByWeekday.some((blocks) => blocks.length > 0))
  .map(({ blocksByWeekday, offDays, unit, isAnytime }) => {
    const isWorkedSlot = (slot: number) => {
      const day = Math.floor(slot / SLOTS_IN_DAY);
      const offset = slot - day * SLOTS_IN_DAY;
      // The second remainder brings days before day 0 into 0 to 6: day -1 gives 6, a Sunday.
      const blocks = blocksByWeekday[((day % 7) + 7) % 7]!;
      return (
        !offDays.includes(day) && blocks.some((it) => it.offset <= offset && offset < it.offset + it.length)
      );
    };
    const slotsOf = (day: number) =>
      Array.from({ length: SLOTS_IN_DAY }, (_, offset) => day * SLOTS_IN_DAY + offset);
    return {
      calendar: new WorkHours(
        blocksByWeekday.map((timeblocks, weekday) => ({ weekday, timeblocks })),
        offDays.map(dateOf),
      ),
      unit,
      isAnytime,
      counts: (number: number) =>
        isAnytime || (unit === 'h' ? isWorkedSlot(number) : slotsOf(number).some(isWorkedSlot)),
      countsSlot: (slot: number) => isAnytime || isWorkedSlot(slot),
    };
  });

/** Within 20 days of the first, in either unit. */
const position = fc.integer({ min: -20 * SLOTS_IN_DAY, max: 20 * SLOTS_IN_DAY });
const inUnit = (slot: number, unit: Unit) => (unit === 'h' ? slot : Math.floor(slot / SLOTS_IN_DAY));

describe('counting agrees with a walk from unit to unit', () => {
  test('from a timeslot to another', () => {
    fc.assert(
      fc.property(scene, position, fc.integer({ min: 1, max: 40 }), (given, at, n) => {
        const { calendar, unit, isAnytime, counts } = given;
        const from = inUnit(at, unit);
        // Collects n + 1 counting units, the start included if it counts, because some modes land
        // on the one after the nth.
        const walk = (start: number, step: 1 | -1) => {
          const units: number[] = [];
          for (let number = start; units.length <= n; number += step) if (counts(number)) units.push(number);
          return { nth: units[n - 1]!, following: units[n]! };
        };
        const on = walk(from, 1);
        // Going back, the unit that begins at the start is not yet passed, so the walk begins one
        // lower.
        const before = walk(from - 1, -1);
        const start = timeslotOf(from, unit);
        const next = (mode: keyof typeof SHIFT_TIMESLOT_MODE) =>
          calendar.getNthNextTimeslot(start, n, mode, isAnytime);
        const previous = (mode: keyof typeof SHIFT_TIMESLOT_MODE) =>
          calendar.getNthPreviousTimeslot(start, n, mode, isAnytime);

        // A unit ends where the next number starts, so a finish is the last counted unit plus 1,
        // even when that next unit is not worked.
        expect([S_TO_F, F_TO_S, S_TO_S, F_TO_F].map(next)).toEqual(
          [on.nth + 1, on.nth, on.following, on.nth + 1].map((number) => timeslotOf(number, unit)),
        );
        expect([S_TO_F, F_TO_S, S_TO_S, F_TO_F].map(previous)).toEqual(
          [before.nth + 1, before.nth, before.nth, before.following + 1].map((number) =>
            timeslotOf(number, unit),
          ),
        );
      }),
      { numRuns: 300, seed: 1 },
    );
  });

  test('between two timeslots', () => {
    fc.assert(
      fc.property(scene, position, position, (given, a, b) => {
        const { calendar, isAnytime, countsSlot } = given;
        const slots: number[] = [];
        for (let slot = Math.min(a, b); slot < Math.max(a, b); slot++) if (countsSlot(slot)) slots.push(slot);
        const days = new Set(slots.map((slot) => inUnit(slot, 'd')));
        const sign = a <= b ? 1 : -1;
        const delta = (unit: Unit) =>
          calendar.getDeltaBetweenTimeslotsInTargetUnit(
            timeslotOf(a, 'h'),
            timeslotOf(b, 'h'),
            unit,
            isAnytime,
          );

        // Backward without any work, the product is -0, which toBe tells apart from 0; adding 0
        // removes the sign.
        expect(delta('h')).toBe(sign * slots.length + 0);
        expect(delta('d')).toBe(sign * days.size + 0);
      }),
      { numRuns: 300, seed: 1 },
    );
  });
});
