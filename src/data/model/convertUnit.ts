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

const { days, hours, minutes } = timeUnitsKeys;

function quarterHoursIn(unit: TimeUnit, lengthOfDay: number) {
  if (unit === days) return lengthOfDay / 4;
  if (unit === hours) return 1;
  return unit === minutes ? 1 / 15 : Number.NaN;
}

/** Missing where the amounts stay as they are. */
function getFactor({ timelog, workHours, toUnit }: Conversion<Convertible>) {
  if (timelog.unit === toUnit) return undefined;
  const length = dayLength(timelog, workHours);
  if (length <= 0) return undefined;
  const target = quarterHoursIn(toUnit, length);
  if (!target) throw new Error('Unsupported unit for timelog conversion');
  const fromUnit = timelog.unit ?? (toUnit === days ? hours : days);
  return quarterHoursIn(fromUnit, length) / target;
}

/** One amount of the timelog as `convertUnit` gives it, without a copy of all the rest. */
export function convertAmount(amount: number, conversion: Conversion<Convertible>) {
  const factor = getFactor(conversion);
  return factor === undefined ? amount : roundUp(amount * factor);
}

/** The timelog with its amounts in another unit, a day being as long as the calendar says. */
export function convertUnit<Timelog extends Convertible>(conversion: Conversion<Timelog>): Timelog {
  const { timelog, toUnit } = conversion;
  const factor = getFactor(conversion);
  if (factor === undefined) return timelog;

  const converted: Convertible = { ...timelog, unit: toUnit };
  for (const name of amounts) {
    const amount = timelog[name];
    if (amount != null) converted[name] = roundUp(amount * factor);
  }
  if (converted.achieved != null) converted.total = converted.achieved + (converted.remaining ?? 0);
  return converted as Timelog;
}
