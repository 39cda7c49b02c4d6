import { convertUnit } from '@/data/model/convertUnit';
import { quartersInUnit, type Timelog } from '@/data/model/timelogs';
import { timeUnitsKeys, WorkHours } from '@/data/time';

/** As the length of a task: what the member with the most to do needs for all of it. */
export function getLargestEstimate(timelogs: readonly Timelog[], workHours = new WorkHours()) {
  const inHours = (timelog: Timelog) =>
    convertUnit({ timelog, workHours, toUnit: timeUnitsKeys.hours }).estimated!;
  const [largest] = timelogs
    .filter((timelog) => !timelog.periodType && timelog.estimated != null)
    .sort((a, b) => inHours(b) - inHours(a));
  if (!largest) return null;
  const { unit, estimated } = largest;
  return { unit, length: Math.ceil(estimated! / quartersInUnit(unit)) };
}
