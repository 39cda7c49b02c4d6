import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { addWeeks } from 'date-fns/addWeeks';
import { getISOWeek } from 'date-fns/getISOWeek';
import { startOfISOWeek } from 'date-fns/startOfISOWeek';
import { startOfMonth } from 'date-fns/startOfMonth';
import type { Timelog } from '@/data/model';
import { formatDate, getDateObjFromDateString } from '@/data/time';
import { l, type TextKey, t } from '@/i18n';

export const groupingLabels = {
  d: 'selectPeriodModal.dayToggleLabel',
  w: 'selectPeriodModal.weekToggleLabel',
  m: 'selectPeriodModal.monthToggleLabel',
} satisfies Record<string, TextKey>;

/** The periods in which the time of the members is summed up. */
export type PeriodGrouping = keyof typeof groupingLabels;

export function periodLabel({ periodType, periodDate }: Pick<Timelog, 'periodType' | 'periodDate'>) {
  const date = getDateObjFromDateString(periodDate);
  if (!date) return '';
  if (periodType !== 'w')
    return l(periodType === 'm' ? 'date.formats.longMY' : 'date.formats.shortDMY', date);
  const monday = startOfISOWeek(date);
  return t('selectPeriodModal.weekOptionLabel', {
    weekNumber: getISOWeek(monday),
    startDate: l('date.formats.shortDMY', monday),
    endDate: l('date.formats.shortDMY', addDays(monday, 6)),
  });
}

const offered = {
  w: { startOf: startOfISOWeek, add: addWeeks, eachWay: 52 },
  m: { startOf: startOfMonth, add: addMonths, eachWay: 24 },
};

/** The first days of the weeks or months that can be added. The current one is in the middle. */
export function getPeriodDates(periodType: keyof typeof offered, today: Date) {
  const { startOf, add, eachWay } = offered[periodType];
  return Array.from({ length: 2 * eachWay + 1 }, (_, index) =>
    formatDate(add(startOf(today), index - eachWay)),
  );
}

export function removalQuestion({ achieved, estimated }: Pick<Timelog, 'achieved' | 'estimated'>): TextKey {
  if (achieved != null) return 'taskDetailModal.whoTab.confirmDeleteTimelogRealised';
  if (estimated != null) return 'taskDetailModal.whoTab.confirmDeleteTimelogEstimated';
  return 'taskDetailModal.whoTab.confirmRemoveTimelog';
}
