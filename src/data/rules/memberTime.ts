import type { Timelog } from '@/data/model';
import type { Day, Phase, TimeUnit } from '@/data/model/server';
import { compareDates, timeUnitsKeys } from '@/data/time';

/** All timelogs of a member on a task have one unit. The first takes that of the task. */
export function getMemberUnit(timelogs: readonly Pick<Timelog, 'unit'>[], task: { unit?: TimeUnit | null }) {
  const { days, hours } = timeUnitsKeys;
  return (timelogs[0]?.unit ?? task.unit) === hours ? hours : days;
}

/** An estimate can be converted to the other unit; what is planned or achieved can't. */
export const isUnitFixed = (timelogs: readonly Pick<Timelog, 'periodType' | 'estimated' | 'achieved'>[]) =>
  timelogs.some(({ periodType, estimated, achieved }) => achieved || (periodType && estimated));

/** The label of the phase of a project that a day falls into. */
export function getImputation(phases: readonly Phase[] = [], day?: Day | null) {
  const begun = phases.filter(({ date }) => !!day && date <= day);
  return begun.sort((one, other) => compareDates(one.date, other.date)).at(-1)?.label ?? '';
}

/** What was done in a period that is removed is to do again. Gives the timelog over the whole task if that changes it. */
export function giveBackAchieved<Log extends Timelog>(timelogs: readonly Log[], removed: Timelog) {
  const overall = timelogs.find(({ periodType }) => !periodType);
  if (!removed.periodType || removed.achieved == null || overall?.remaining == null) return undefined;
  return { ...overall, achieved: null, remaining: Math.max(0, overall.remaining + removed.achieved) };
}
