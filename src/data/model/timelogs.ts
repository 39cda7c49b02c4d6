import { defineCollection } from './collection';
import type * as Server from './server';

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

/** One member's time on one task, in one period or, without a period, over the whole task. */
export interface Timelog
  extends Pick<Server.Timelog, 'id' | 'memberId'>,
    Partial<Omit<Server.Timelog, 'id' | 'memberId' | 'unit' | 'customValues'>>,
    Partial<ComputedAmounts> {
  unit: Server.TimeUnit;
  subscriptionCustomValues?: Server.CustomValue[];
}

export const taskTimelogsDef = defineCollection<Timelog, { customValues: unknown }>()({
  key: 'taskTimelogs',
  idKey: 'id',
});
