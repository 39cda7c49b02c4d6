import { type Timeslot, UserWorkHours, WorkHours } from '.';

/** Days are months and days of 2024, whose 4 March is a Monday. Frozen, since nothing given may be changed. */
export const D = (day: string, length?: number): Timeslot => timeslot(day, 0, 'd', length);
export const H = (day: string, offset: number, length?: number) => timeslot(day, offset, 'h', length);

const timeslot = (day: string, offset: number, unit: 'd' | 'h', length?: number): Timeslot =>
  Object.freeze({ date: `2024-${day}`, offset, unit, ...(length && { length }) });

const week = (...days: [offset: number, length: number][][]) =>
  days.map((blocks, weekday) => ({
    weekday,
    timeblocks: blocks.map(([offset, length]) => ({ offset, length })),
  }));

const morning: [number, number] = [32, 16];
const afternoon: [number, number] = [52, 16];
const fullDay = [morning, afternoon];
const officeWeek = week(fullDay, fullDay, fullDay, fullDay, [morning], [], []);

/** Monday to Thursday 08:00 to 12:00 and 13:00 to 17:00, Friday 08:00 to 12:00. */
export const office = new WorkHours(officeWeek, ['2024-03-13']);

const untilFour: [number, number] = [0, 16];
const fromEight: [number, number] = [80, 16];
const bothNights = [untilFour, fromEight];

/** From 20:00 on Monday to Friday until 04:00 on the next day. */
export const night = new WorkHours(
  week([fromEight], bothNights, bothNights, bothNights, bothNights, [untilFour], []),
);

export const idle = new WorkHours(week([], [], [], [], [], [], []));

/** Built when asked for: the texts are read on the clock of the moment. */
export const member = () =>
  new UserWorkHours(officeWeek, [
    { id: 'days', start: D('03-06'), finish: D('03-08'), description: '', category: 1 },
    { id: 'hours', start: H('03-11', 44), finish: H('03-11', 56), description: '', category: 0 },
    {
      id: 'texts',
      start: '2024-03-12T15:00:00',
      finish: '2024-03-13T00:00:00',
      description: 'Dentist',
      category: 2,
    },
  ]);
