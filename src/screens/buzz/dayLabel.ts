import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { l, t } from '@/i18n';

export const dayLabel = (date: Date, now: Date) => {
  const daysAgo = differenceInCalendarDays(now, date);
  if (daysAgo === 0) return t('buzzListScreen.todayLabel');
  return daysAgo === 1 ? t('buzzListScreen.yesterdayLabel') : l('date.formats.longDMYWithDay', date);
};
