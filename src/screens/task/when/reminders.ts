import { REMINDER_VALUES } from '@/data/model';
import type { Reminder } from '@/data/model/server';
import { hasFinish, hasStart, type PlanningMode } from '@/data/time';

const WHEN_LATE = 1000;
const WHEN_COMPLETED = 2000;
export const CUSTOM = 3000;

const isAfterStart = (value: Reminder) => value > 0 && value < WHEN_LATE;

/** A reminder after the start can't be chosen here. One that was set elsewhere stands alone until it is cleared. */
export function getReminderOptions(
  current: Reminder | null | undefined,
  mode: PlanningMode | null | undefined,
) {
  const hasDate = hasStart(mode) || hasFinish(mode);
  const standsAlone = !!current && current > 0 && ![WHEN_LATE, WHEN_COMPLETED, CUSTOM].includes(current);
  return REMINDER_VALUES.filter((value) => (standsAlone ? value === current : !isAfterStart(value))).map(
    (value) => ({ value, disabled: !hasDate && value !== WHEN_COMPLETED }),
  );
}
