import type { TimeUnit } from '@/data/model/server';
import { timeUnitsKeys } from '@/data/time';
import { isFrench, t } from '@/i18n';
import { castNumberStrToNumber, formatNumberForEditing } from '../forms/numberText';

export const unitLabel = (unit: TimeUnit) =>
  t(unit === timeUnitsKeys.days ? 'timelogInputs.dayUnit' : 'timelogInputs.hourUnit');

/** Time is stored in quarters of its unit, and a begun one counts. Null for a text that is no number. */
export function quartersOf(text: string) {
  const quarters = Math.ceil(4 * castNumberStrToNumber(text, { isFrench: isFrench() }));
  return Number.isFinite(quarters) ? quarters : null;
}

export const amountText = (quarters: number | null | undefined) =>
  quarters == null ? '' : formatNumberForEditing(quarters / 4, { isFrench: isFrench() });
