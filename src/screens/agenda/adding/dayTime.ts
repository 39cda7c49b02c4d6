import type { TaskGantt, Timelog } from '@/data/model';
import type { Day } from '@/data/model/server';
import { isDayWithinBounds } from '@/data/rules/dispatch';
import { getComputedTaskMemberTimelogs } from '@/data/rules/timelogs';
import type { WorkHours } from '@/data/time';
import { amountText, quartersOf } from '@/ui/timelogs/amounts';

export type Amount = 'estimated' | 'achieved';
export type Texts = Record<Amount, string>;

/** What a member's timelogs on a task hold for a day. */
export function getStoredDay(timelogs: readonly Timelog[], day: Day | undefined) {
  const stored = getComputedTaskMemberTimelogs(timelogs, { groupBy: 'd' }).find(
    ({ periodType, periodDate }) => periodType && periodDate === day,
  );
  return {
    texts: { estimated: amountText(stored?.estimated), achieved: amountText(stored?.achieved) },
    hasHours: { estimated: stored?.startOffset != null, achieved: stored?.achievedStartOffset != null },
  };
}

/** An amount that was there and has been emptied is taken away; one that never was is not named. */
export function getAmountsToSend(texts: Texts, stored: Texts, leftAlone: Record<Amount, boolean>) {
  const amounts: Partial<Record<Amount, number | null>> = {};
  for (const amount of ['estimated', 'achieved'] as const) {
    if (!leftAlone[amount] && (texts[amount] || stored[amount])) amounts[amount] = quartersOf(texts[amount]);
  }
  return amounts;
}

/** A plan needs a working day that the anchored tasks leave to the task from its very beginning. */
export const canBePlanned = (
  day: Day,
  bounds: Partial<Pick<TaskGantt, 'minStart' | 'maxFinish'>>,
  workHours: WorkHours | undefined,
) =>
  (workHours?.isWorkingDay(day) ?? true) &&
  isDayWithinBounds(day, bounds) &&
  !(bounds.minStart?.date === day && bounds.minStart.offset > 0);
