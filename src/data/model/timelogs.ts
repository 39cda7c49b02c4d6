import { timeUnitsKeys } from '../time';
import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

/** What follows from all timelogs of a member on a task; in quarters of the unit, as the timelog's own amounts. */
export interface ComputedAmounts {
  computedEstimated: number | null;
  computedPlan: number | null;
  computedToPlan: number | null;
  computedAchieved: number | null;
  computedRemaining: number | null;
  computedTotal: number | null;
  globalEstimation: number | null;
}

/** Amounts count quarters of a day or of an hour. A unit of a plan is a whole day, but a quarter of an hour. */
export const quartersInUnit = (unit: Server.TimeUnit) => (unit === timeUnitsKeys.days ? 4 : 1);

/** One member's time on one task, in one period or, without a period, over the whole task. */
export interface Timelog
  extends Pick<Server.Timelog, 'id' | 'memberId'>,
    Partial<Omit<Server.Timelog, 'id' | 'memberId' | 'unit' | 'customValues'>>,
    Partial<ComputedAmounts> {
  unit: Server.TimeUnit;
  subscriptionCustomValues?: Server.CustomValue[];
}

/** They are kept as `subscriptionCustomValues`. */
const dropped = ['customValues'] as const;

/** Mostly null, and then not kept. */
const rareFields: (keyof Timelog)[] = [
  'achieved',
  'remaining',
  'startOffset',
  'finishOffset',
  'achievedStartOffset',
  'achievedFinishOffset',
  'pricing',
  'estimatedOccupation',
  'achievedOccupation',
];

const trim = without(dropped, rareFields);

export const taskTimelogsDef = defineCollection<Timelog, { customValues: unknown }>()({
  key: 'taskTimelogs',
  idKey: 'id',
  entitySetter: (timelog) => trim(timelog) as Timelog,
});
