import { timeUnitsKeys, type WorkHours } from '../time';
import type { Day, TimeUnit } from './server';

const amounts = [
  'achieved',
  'computedAchieved',
  'computedEstimated',
  'computedPlan',
  'computedRemaining',
  'computedToPlan',
  'computedTotal',
  'globalEstimation',
  'estimated',
  'remaining',
] as const;

interface Convertible extends Partial<Record<(typeof amounts)[number] | 'total', number | null>> {
  unit?: TimeUnit | null;
  periodDate?: Day | null;
}

interface Conversion<Timelog> {
  timelog: Timelog;
  workHours: WorkHours;
  toUnit: TimeUnit;
}

/** Noise of the division must not make a begun unit of a full one; adding 0 turns -0 into 0. */
const roundUp = (value: number) => Math.ceil(value - 1e-9) + 0;

function dayLength({ periodDate }: Convertible, workHours: WorkHours) {
  return periodDate && workHours.isWorkingDay(periodDate)
    ? workHours.getDayLength(periodDate)
    : workHours.getAverageDayLength();
}

/** The timelog with its amounts in another unit, a day being as long as the calendar says. */
export function convertUnit<Timelog extends Convertible>(conversion: Conversion<Timelog>): Timelog {
  const { timelog, workHours, toUnit } = conversion;
  if (timelog.unit === toUnit) return timelog;
  const { days, hours, minutes } = timeUnitsKeys;
  const length = dayLength(timelog, workHours);
  if (length <= 0) return timelog;

  const quarterHours: Record<TimeUnit, number> = { [days]: length / 4, [hours]: 1, [minutes]: 1 / 15 };
  if (!quarterHours[toUnit]) throw new Error('Unsupported unit for timelog conversion');
  const fromUnit = timelog.unit ?? (toUnit === days ? hours : days);
  const factor = quarterHours[fromUnit] / quarterHours[toUnit];

  const converted: Convertible = { ...timelog, unit: toUnit };
  for (const name of amounts) {
    const amount = timelog[name];
    if (amount != null) converted[name] = roundUp(amount * factor);
  }
  if (converted.achieved != null) converted.total = converted.achieved + (converted.remaining ?? 0);
  return converted as Timelog;
}
