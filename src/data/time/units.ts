/** The names that screens use; the keys are what timeslots hold and the service reads. */
export const timeUnits = { DAYS: 'days', HOURS: 'hours', MINUTES: 'minutes' } as const;
export const timeUnitsKeys = { days: 'd', hours: 'h', minutes: 'min' } as const;

export type TimeUnitName = (typeof timeUnits)[keyof typeof timeUnits];
export type TimeUnitKey = (typeof timeUnitsKeys)[TimeUnitName];

/** How much of a stored length makes one of the unit: hours are stored in quarters. */
const LENGTH_OF_ONE: Record<TimeUnitName, number> = { days: 1, hours: 4, minutes: 1 };
const NAMES: Record<TimeUnitKey, TimeUnitName> = { d: 'days', h: 'hours', min: 'minutes' };

interface Duration {
  roundedDuration: number;
  timeUnit: TimeUnitName;
}

export function getDurationDetails(planned: { unit?: TimeUnitKey | null; length?: number | null }): Duration {
  const timeUnit = NAMES[planned.unit ?? 'd'];
  return { roundedDuration: (planned.length ?? 0) / LENGTH_OF_ONE[timeUnit], timeUnit };
}

/** Not rounded: 1.3 hours are 5.2 quarters. */
export const convertDuration = (value: number, timeUnit: TimeUnitName) => ({
  length: value * LENGTH_OF_ONE[timeUnit],
  unit: timeUnitsKeys[timeUnit],
});
