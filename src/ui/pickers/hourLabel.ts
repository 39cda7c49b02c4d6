import { SLOTS_IN_DAY } from '@/data/time/timeslot';
import { l, t } from '@/i18n';

/** The time of day of a quarter hour. It is read on a fixed day, on which no clock changes. */
export const hourLabel = (offset: number) =>
  offset === SLOTS_IN_DAY
    ? t('customHourPicker.midnightEndOfDayLabel')
    : l('date.formats.hour', new Date(2001, 0, 10, Math.floor(offset / 4), (offset % 4) * 15));
