/*
 * Runs one table of cases under three time zones, then goes through the days of 2024 in each of
 * them. A row holds a title, a function that gives the answer, the expected value and, where the
 * result hangs on one clock, its zone. Answers are functions because the table is built while the
 * module loads, before a zone is set; they run inside the tests, after the hook has switched the
 * clock. The timeslots from the fixtures are frozen, so code that changed its argument would
 * throw.
 */
import { format } from 'date-fns/format';
import { beforeAll, describe, expect, test, vi } from 'vitest';
import {
  compareTimeslots,
  convertDuration,
  convertStartDate,
  convertTimeslot,
  formatWeek,
  getDateObjFromDateString,
  getDateObjFromTimeslot,
  getDurationDetails,
  getFinishFromTimeblock,
  getStartFromTimeblock,
  getTimeslotDateFromDate,
  getTimezoneOffset,
  hasLength,
  isPlanned,
  PLANNING_MODES,
  SHIFT_TIMESLOT_MODE,
  timeUnits,
  WorkHours,
} from '.';
import { D, H, idle, member, night, office } from './time.fixtures';

/**
 * The same count can land on either side of a break. In the office week, 16 slots on from Monday
 * 32 use up the morning: S_TO_F stops at its end, 48, while S_TO_S goes on to the next worked
 * slot, 52. Backward from 68, 16 slots use up the afternoon: F_TO_S stops at its start, 52, while
 * F_TO_F goes on to the end of the morning, 48.
 */
const { S_TO_F, F_TO_S, S_TO_S, F_TO_F } = SHIFT_TIMESLOT_MODE;
/**
 * Durations for screens carry this name, stored ones the key 'h' and a length in quarters: 5
 * quarters show as 5 / 4 = 1.25 hours.
 */
const { HOURS } = timeUnits;

/**
 * Takes 'yyyy-MM-dd HH:mm'. Without a zone in the text, the result is local time, so call it
 * inside an answer, when the zone is already set.
 */
const date = (text: string) => new Date(`${text.replace(' ', 'T')}:00`);
/**
 * Compares what the local clock shows instead of an instant, so one expected text holds in every
 * zone. Null stays null.
 */
const clock = (moment: Date | null) => moment && format(moment, 'yyyy-MM-dd HH:mm');

/**
 * Behind UTC: a day text read as UTC midnight would show the evening before here.
 */
const newYork = 'America/New_York';
/**
 * Ahead of UTC, with clock changes on 31 March and 27 October 2024. On the first, 9:00 comes only
 * 8 hours after midnight, and offset 36 must still give 9:00. On the second, 9:07 comes 10 hours
 * and 7 minutes after midnight, and must still give offset 36, not 40.
 */
const paris = 'Europe/Paris';
/**
 * So far ahead that 9:00 here is still the previous day in UTC, which exposes a date taken from
 * the UTC fields.
 */
const auckland = 'Pacific/Auckland';

/** A case without a zone holds in every one. */
type Case = [what: string, answer: () => unknown, expected: unknown, zone?: string];

/**
 * Expected numbers follow from the fixtures. The office week works 4 * 32 + 16 = 144 slots, and
 * 144 / 5 worked weekdays gives the mean of 28.8. From Friday 88, the night calendar has 8 slots
 * until midnight and 16 on Saturday; the 25th is Monday 80, so S_TO_S lands on 81. In the default
 * week, 2610 days are 522 weeks of five, ending on a Friday, so the finish is a Saturday. The
 * member is off from 44 to 56 on 11 March, but 48 to 52 is the break, which leaves 8 slots.
 */
const cases: Record<string, Case[]> = {
  'timeslots and dates': [
    ['a day and an hour can be one instant', () => compareTimeslots(D('03-05'), H('03-05', 0)), 0],
    ['the last quarter is before the next day', () => compareTimeslots(H('03-04', 95), D('03-05')), -1],
    ['96 is the next day', () => compareTimeslots(H('03-04', 96), D('03-05')), 0],
    ['a missing bound binds nothing', () => compareTimeslots(H('03-04', 40), null), 0],
    [
      'days take the start of the day',
      () => convertTimeslot({ timeslot: H('03-05', 40), targetUnit: 'd', roundToNext: false }),
      D('03-05'),
    ],
    [
      'or that of the next',
      () => convertTimeslot({ timeslot: H('03-05', 40), targetUnit: 'd', roundToNext: true }),
      D('03-06'),
    ],
    [
      'the start of a day is not rounded',
      () => convertTimeslot({ timeslot: H('03-05', 0), targetUnit: 'd', roundToNext: true }),
      D('03-05'),
    ],
    [
      '96 never comes out of a conversion',
      () => convertTimeslot({ timeslot: H('03-04', 96), targetUnit: 'h', roundToNext: false }),
      H('03-05', 0),
    ],
    [
      'a day text is a local day',
      () => clock(getDateObjFromDateString('2024-03-05')),
      '2024-03-05 00:00',
      newYork,
    ],
    [
      'a moment falls on the day this clock shows',
      () => clock(getDateObjFromDateString('2024-03-05T23:30:00Z')),
      '2024-03-06 00:00',
      paris,
    ],
    [
      'the moment itself',
      () => clock(getDateObjFromDateString('2024-03-05T15:20:00', true)),
      '2024-03-05 15:20',
    ],
    ['a text that is no date', () => getDateObjFromDateString('soon'), null],
    [
      '9:00 on the day the clock goes forward',
      () => clock(getDateObjFromTimeslot(H('03-31', 36))),
      '2024-03-31 09:00',
      paris,
    ],
    ['no timeslot has no date', () => getDateObjFromTimeslot(null), null],
    [
      'late in the evening is still the day',
      () => getTimeslotDateFromDate(date('2024-03-05 23:59')),
      '2024-03-05',
      newYork,
    ],
    [
      'the running quarter on the day the clock goes back',
      () => convertStartDate(date('2024-10-27 09:07'), 'h'),
      { date: '2024-10-27', offset: 36 },
      paris,
    ],
    ['weeks are numbered as ISO does', () => formatWeek(date('2024-12-30 00:00')).slice(0, 2), '01'],
  ],

  'durations and modes': [
    [
      'hours with their quarters',
      () => getDurationDetails({ unit: 'h', length: 5 }),
      { roundedDuration: 1.25, timeUnit: HOURS },
    ],
    ['a length is not rounded', () => convertDuration(1.3, HOURS), { length: 5.2, unit: 'h' }],
    ['one component is no plan', () => isPlanned(PLANNING_MODES.FINISH), false],
    ['no mode fixes nothing', () => hasLength(null), false],
  ],

  'is it worked?': [
    ['an off day', () => office.isWorkingDay('2024-03-13'), false],
    ['any time of a half day', () => office.isWorkingDay(date('2024-03-08 22:00')), true],
    ['a day', () => office.isWorking(D('03-04')), true],
    ['the midnight of a worked day', () => office.isWorking(H('03-04', 0)), false],
    ['12:00 starts the break', () => office.isWorking(H('03-04', 48)), false],
    ['12:00 ends the morning', () => office.isWorkingEnd(H('03-04', 48)), true],
    ['the end of Friday', () => office.isWorkingEnd(D('03-09')), true],
    ['the end of Sunday', () => office.isWorkingEnd(D('03-11')), false],
    ['midnight as an hour picker gives it', () => night.isWorkingEnd(H('03-04', 96)), true],
    ['length of an off day', () => office.getDayLength('2024-03-13'), 0],
    ['mean of the worked weekdays', () => office.getAverageDayLength(), 28.8],
    ['opening', () => office.getOpenAt('2024-03-04'), 32],
    ['closing of a half day', () => office.getCloseAt('2024-03-08'), 48],
    ['closing when anytime', () => office.getCloseAt('2024-03-08', true), 96],
    ['a day without work opens at midnight', () => office.getOpenAt('2024-03-13'), 0],
    ['and closes at midnight', () => office.getCloseAt('2024-03-13'), 96],
  ],

  'counting forward': [
    [
      'to 12:00, not 13:00',
      () => office.getNthNextTimeslot(H('03-04', 32), 16, S_TO_F, false),
      H('03-04', 48),
    ],
    ['to 13:00', () => office.getNthNextTimeslot(H('03-04', 32), 16, S_TO_S, false), H('03-04', 52)],
    ['a half day is a day', () => office.getNthNextTimeslot(D('03-08'), 1, S_TO_F, false), D('03-09')],
    ['over the weekend', () => office.getNthNextTimeslot(D('03-08'), 1, S_TO_S, false), D('03-11')],
    [
      'Monday is the first from Saturday',
      () => office.getNthNextTimeslot(D('03-09'), 1, S_TO_F, false),
      D('03-12'),
    ],
    ['Monday lies between', () => office.getNthNextTimeslot(D('03-09'), 1, S_TO_S, false), D('03-12')],
    ['over an off day', () => office.getNthNextTimeslot(D('03-12'), 2, S_TO_F, false), D('03-15')],
    ['end to end', () => office.getNthNextTimeslot(H('03-04', 48), 1, F_TO_F, false), H('03-04', 53)],
    ['end to next start', () => office.getNthNextTimeslot(H('03-04', 48), 1, F_TO_S, false), H('03-04', 52)],
    ['0 moves nothing', () => office.getNthNextTimeslot(H('03-09', 50), 0, S_TO_S, false), H('03-09', 50)],
    [
      'nor does no length',
      () => office.getNthNextTimeslot(H('03-09', 96), null, S_TO_F, false),
      H('03-10', 0),
    ],
    ['a begun unit counts', () => office.getNthNextTimeslot(D('03-04'), 1.5, S_TO_F, false), D('03-06')],
    ['noise does not', () => office.getNthNextTimeslot(D('03-04'), 2.0000000001, S_TO_F, false), D('03-06')],
    ['up to midnight', () => night.getNthNextTimeslot(H('03-04', 88), 8, S_TO_F, false), H('03-05', 0)],
    [
      'through a weekend of nights',
      () => night.getNthNextTimeslot(H('03-08', 88), 25, S_TO_S, false),
      H('03-11', 81),
    ],
    [
      'over ten years of the default week',
      () => new WorkHours([]).getNthNextTimeslot(D('03-04'), 2610, S_TO_F, false),
      { date: '2034-03-04', offset: 0, unit: 'd' },
    ],
    ['nothing to find', () => idle.getNthNextTimeslot(D('03-04'), 3, S_TO_F, false), D('03-04')],
  ],

  'counting backward': [
    [
      'to 13:00, not 12:00',
      () => office.getNthPreviousTimeslot(H('03-04', 68), 16, F_TO_S, false),
      H('03-04', 52),
    ],
    ['to 12:00', () => office.getNthPreviousTimeslot(H('03-04', 68), 16, F_TO_F, false), H('03-04', 48)],
    ['to the end of Friday', () => office.getNthPreviousTimeslot(D('03-12'), 1, F_TO_F, false), D('03-09')],
    [
      'the last worked end of a week',
      () => office.getNthPreviousTimeslot(D('03-11'), 1, S_TO_F, false),
      D('03-09'),
    ],
    [
      'Thursday ends where Friday starts',
      () => office.getNthPreviousTimeslot(D('03-08'), 1, S_TO_F, false),
      D('03-08'),
    ],
    ['start to start', () => office.getNthPreviousTimeslot(D('03-09'), 1, S_TO_S, false), D('03-08')],
    ['Wednesday to Sunday', () => office.getNthPreviousTimeslot(D('03-11'), 5, S_TO_S, true), D('03-06')],
    [
      'Friday and a slot',
      () => office.getNthPreviousTimeslot(H('03-11', 0), 17, F_TO_S, false),
      H('03-07', 67),
    ],
    ['back from 96', () => office.getNthPreviousTimeslot(H('03-04', 96), 4, F_TO_S, true), H('03-04', 92)],
  ],

  'the nearest worked slot': [
    ['next after the morning', () => office.getNextTimeslot(H('03-04', 47), false), H('03-04', 52)],
    ['next of all', () => office.getNextTimeslot(H('03-04', 47), true), H('03-04', 48)],
    ['after Friday noon', () => office.getCurrentOrNextWorkedTimeslot(H('03-08', 48), false), H('03-11', 32)],
    ['after an off day', () => office.getCurrentOrNextWorkedTimeslot(D('03-13'), false), D('03-14')],
    ['an off day, anytime', () => office.getCurrentOrNextWorkedTimeslot(D('03-13'), true), D('03-13')],
    ['previous start', () => office.getCurrentOrPreviousWorkedTimeslot(H('03-07', 0), false), H('03-06', 67)],
    [
      'a worked start stays',
      () => office.getCurrentOrPreviousWorkedTimeslot(H('03-06', 40), false),
      H('03-06', 40),
    ],
    ['previous end', () => office.getCurrentOrPreviousEndWorkedTimeslot(H('03-07', 0)), H('03-06', 68)],
    [
      'a worked end stays',
      () => office.getCurrentOrPreviousEndWorkedTimeslot(H('03-04', 48)),
      H('03-04', 48),
    ],
  ],

  'distances and timeblocks': [
    ['Friday to Monday', () => office.getDeltaBetweenTimeslots(D('03-08'), D('03-11'), false), 1],
    ['backward, anytime', () => office.getDeltaBetweenTimeslots(D('03-11'), D('03-08'), true), -3],
    [
      'a day back in slots',
      () => office.getDeltaBetweenTimeslots(H('03-05', 40), H('03-04', 40), false),
      -32,
    ],
    [
      'in the unit of the first',
      () => office.getDeltaBetweenTimeslots(H('03-04', 40), D('03-05'), false),
      24,
    ],
    ['from nowhere', () => office.getDeltaBetweenTimeslots(null, D('03-05'), false), null],
    ['a week in slots', () => office.getDeltaBetweenTimeslotsInTargetUnit(D('03-04'), D('03-09'), 'h'), 144],
    [
      'two days hold a part of it',
      () => office.getDeltaBetweenTimeslotsInTargetUnit(H('03-04', 60), H('03-05', 40), 'd'),
      2,
    ],
    [
      "Monday's work is over",
      () => office.getDeltaBetweenTimeslotsInTargetUnit(H('03-04', 68), H('03-05', 56), 'd'),
      1,
    ],
    [
      'a Saturday, anytime',
      () => office.getDeltaBetweenTimeslotsInTargetUnit(D('03-09'), D('03-10'), 'h', true),
      96,
    ],
    ['a start has no length', () => getStartFromTimeblock(D('03-04', 2)), D('03-04')],
    [
      'a finish after the weekend',
      () => getFinishFromTimeblock(H('03-08', 44, 8), office, false),
      H('03-11', 36),
    ],
  ],

  "a member's day": [
    ['time off does not lower the worked slots', () => member().getNbOfWorkedSlots('2024-03-06', 'd'), 32],
    ['a day off', () => member().getNbOfOffSlots('2024-03-06', 'd'), 32],
    ['a finish is exclusive', () => member().getNbOfOffSlots('2024-03-08', 'd'), 0],
    ['11:00 to 14:00 without the break', () => member().getNbOfOffSlots('2024-03-11', 'd'), 8],
    ['off periods given as texts', () => member().getNbOfOffSlots('2024-03-12', 'd'), 8],
    ['5 is Friday', () => member().days[5]?.workedSlotsCount, 16],
    ['texts become timeslots', () => member().offTimeblocks[2]?.start, H('03-12', 60)],
  ],
};

describe.each([newYork, paris, auckland])('in %s', (zone) => {
  // The zone has to be set in a hook: the describe callbacks all run before the first test, so
  // setting it there would leave the last zone in force for all three groups. The returned
  // function runs after the group and restores the environment.
  beforeAll(() => {
    vi.stubEnv('TZ', zone);
    return () => vi.unstubAllEnvs();
  });

  // Guards the rest: if the runtime ignored the switch, rows without a zone could pass on the
  // device's own clock and prove nothing about this one.
  test('the clock follows', () => expect(getTimezoneOffset()).toBe(zone));

  describe.each(Object.entries(cases))('%s', (_, rows) => {
    // Rows bound to another zone are left out here, not reported as skipped. The title is the
    // first element, which fills the %s.
    test.each(rows.filter(([, , , only]) => !only || only === zone))('%s', (_what, answer, expected) => {
      // Strict equality also rejects a key that is present but undefined, so a start taken from a
      // timeblock must have no length key at all.
      expect(answer()).toStrictEqual(expected);
    });
  });

  test('9:00 is offset 36 on every day of a year', () => {
    // Moving the local date keeps the hour at 9 across clock changes, where adding 24 hours would
    // drift to 8 or 10. Day 32 of January rolls over to 1 February.
    for (let day = new Date(2024, 0, 1, 9); day.getFullYear() === 2024; day.setDate(day.getDate() + 1)) {
      const text = format(day, 'yyyy-MM-dd');
      const nine = { ...convertStartDate(day, 'h'), unit: 'h' as const };
      expect(nine).toEqual({ date: text, offset: 36, unit: 'h' });
      // The way back must give the very same moment, which works because 9:00 is the exact start
      // of a quarter.
      expect(getDateObjFromTimeslot(nine)).toEqual(day);
      expect(clock(getDateObjFromDateString(text))).toBe(`${text} 00:00`);
    }
  });
});
