import { getDayAfterPeriod, type Timelog } from '@/data/model';
import type { Day, PeriodType } from '@/data/model/server';
import { createTimeslot, SLOTS_IN_DAY, timeUnitsKeys, type WorkHours } from '@/data/time';
import type { PlannedTask } from './plan';

/** A member's time in a period. An amount that is given replaces what the period held, also by nothing. */
export interface DispatchedTime {
  periodDate: Day;
  periodType: PeriodType;
  estimated?: number | null;
  achieved?: number | null;
}

function daysOf({ periodDate, periodType }: DispatchedTime) {
  const end = getDayAfterPeriod(periodDate, periodType);
  const days: Day[] = [];
  for (let day = periodDate; day < end; ) {
    days.push(day);
    day = createTimeslot(day, SLOTS_IN_DAY, timeUnitsKeys.days).date;
  }
  return days;
}

const isEmpty = ({ estimated, achieved }: Timelog) => estimated == null && achieved == null;

/** The member's timelogs in the period, by day. */
class Entries {
  readonly byDay: Map<Day, Timelog>;
  private readonly newTimelog: (periodDate: Day) => Timelog;

  constructor(timelogs: readonly Timelog[], newTimelog: Entries['newTimelog']) {
    this.byDay = new Map(timelogs.map((timelog) => [timelog.periodDate!, timelog]));
    this.newTimelog = newTimelog;
  }

  /** As evenly as whole quarters allow, the first days taking the rest. */
  spread(total: number, days: readonly Day[], amount: 'estimated' | 'achieved') {
    days.forEach((day, index) => {
      const share = Math.floor(total / days.length) + (index < total % days.length ? 1 : 0);
      // A planned day on which nothing was done says so.
      const isIdle = amount === 'achieved' && !!this.byDay.get(day)?.estimated;
      if (share > 0 || isIdle || (total === 0 && index === 0)) {
        this.byDay.set(day, { ...(this.byDay.get(day) ?? this.newTimelog(day)), [amount]: share });
      }
    });
  }
}

/**
 * Spreads a member's time over the worked days of a period. Gives back the member's timelogs that change and the ids of
 * those that are left empty.
 */
export function dispatchTimelogs({
  task,
  timelogs,
  time,
  workHours,
  newTimelog,
}: {
  task: PlannedTask;
  /** All of the member's on the task. */
  timelogs: readonly Timelog[];
  time: DispatchedTime;
  workHours: WorkHours;
  newTimelog: (periodDate: Day) => Timelog;
}) {
  const { estimated, achieved } = time;
  const days = daysOf(time);
  const replaced = {
    ...(estimated !== undefined && { estimated: null }),
    ...(achieved !== undefined && { achieved: null }),
  };
  const before = timelogs.filter(({ periodType, periodDate }) => periodType && days.includes(periodDate!));
  const entries = new Entries(
    before.map((timelog) => ({ ...timelog, ...replaced })),
    newTimelog,
  );

  const worked = task.isAnytime ? days : days.filter((day) => workHours.isWorkingDay(day));
  const { minStart, maxFinish } = task.gantt;
  const allowed = worked.filter(
    (day) => (!minStart || day >= minStart.date) && (!maxFinish || day < maxFinish.date),
  );
  if (estimated != null) entries.spread(estimated, allowed, 'estimated');
  if (achieved != null) {
    const achievedDays = [allowed, worked, days].find((some) => some.length > 0)!;
    entries.spread(achieved, achievedDays, 'achieved');
  }

  const spread = [...entries.byDay.values()];
  const overall = timelogs.find(({ periodType, remaining }) => !periodType && remaining != null);
  const achievedBefore = before.reduce((sum, timelog) => sum + (timelog.achieved ?? 0), 0);
  const more = achieved === undefined ? 0 : (achieved ?? 0) - achievedBefore;
  return {
    changed: [
      ...spread.filter((timelog) => !isEmpty(timelog)),
      ...(overall && more ? [{ ...overall, remaining: Math.max(0, overall.remaining! - more) }] : []),
    ],
    emptied: spread.filter(isEmpty).map(({ id }) => id),
  };
}
