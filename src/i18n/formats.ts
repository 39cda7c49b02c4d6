import { getDateObjFromDateString, padWithZeroes } from '@/data/time/dates';
import type { DateFormatKey } from './keys';
import { isFrench, lookUp } from './locale';

const name = (list: string, index: number) => (lookUp(`date.${list}`) as readonly string[])[index] ?? '';

const directives: Record<string, (date: Date) => string | number> = {
  '%Y': (date) => date.getFullYear(),
  '%y': (date) => padWithZeroes(date.getFullYear() % 100, 2),
  '%m': (date) => padWithZeroes(date.getMonth() + 1, 2),
  '%-m': (date) => date.getMonth() + 1,
  '%d': (date) => padWithZeroes(date.getDate(), 2),
  '%-d': (date) => date.getDate(),
  '%B': (date) => name('month_names', date.getMonth() + 1),
  '%A': (date) => name('day_names', date.getDay()),
  '%H': (date) => padWithZeroes(date.getHours(), 2),
  '%-I': (date) => date.getHours() % 12 || 12,
  '%M': (date) => padWithZeroes(date.getMinutes(), 2),
  '%p': (date) => name('meridian', date.getHours() < 12 ? 0 : 1),
};

/** A moment in the local time zone, written the way of the current language. A text without a time is a local day. */
export const l = (format: DateFormatKey, value: Date | number | string): string => {
  const date = typeof value === 'string' ? getDateObjFromDateString(value, true) : new Date(value);
  if (!date) return '';
  return String(lookUp(format)).replace(/%-?\w/g, (directive) =>
    String(directives[directive]?.(date) ?? directive),
  );
};

/** Two decimals and groups of three digits: 1,234.50 or 1 234,50. */
export const formatNumber = (value: number | string): string => {
  const hundredths = Math.round(Math.abs(Number(value)) * 100 * (1 + Number.EPSILON));
  const [whole = '', decimals] = (hundredths / 100).toFixed(2).split('.');
  const [group, mark] = isFrench() ? [' ', ','] : [',', '.'];
  const sign = Number(value) < 0 && hundredths > 0 ? '-' : '';
  return `${sign}${whole.replace(/\B(?=(\d{3})+$)/g, group)}${mark}${decimals}`;
};
