import { getISOWeek } from 'date-fns/getISOWeek';
import { l, type TextKey, t } from '@/i18n';
import { StatPeriodFilter, StatProjectFilter } from './enums';
import { type Counts, sumOf } from './figures';
import type { Bucket } from './windows';

const { DAY, WEEK, MONTH } = StatPeriodFilter;

const MONTHS: readonly TextKey[] = [
  'utils.time.abbrJan',
  'utils.time.abbrFeb',
  'utils.time.abbrMar',
  'utils.time.abbrApr',
  'utils.time.abbrMay',
  'utils.time.abbrJune',
  'utils.time.abbrJuly',
  'utils.time.abbrAug',
  'utils.time.abbrSep',
  'utils.time.abbrOct',
  'utils.time.abbrNov',
  'utils.time.abbrDec',
];

interface Labels {
  name: (bucket: Bucket) => string;
  /** Under its column. */
  short: (bucket: Bucket, index: number) => string;
}

export const bucketLabels: Record<StatPeriodFilter, Labels> = {
  [DAY]: {
    name: ({ date }) => l('date.formats.shortDMY', date),
    short: ({ date }, index) => l(index === 0 ? 'date.formats.shortDM' : 'date.formats.shortD', date),
  },
  [WEEK]: {
    name: ({ date }) => `${t('dashboardScreen.statistics.weekLabel')} ${getISOWeek(date)}`,
    short: ({ key }) => key,
  },
  [MONTH]: {
    name: ({ date }) => l('date.formats.longMY', date),
    short: ({ date }) => t(MONTHS[date.getMonth()]!),
  },
};

export const describeWindow = (buckets: readonly Bucket[], period: StatPeriodFilter) =>
  [buckets[0]!, buckets.at(-1)!].map(bucketLabels[period].name).join(' - ');

/** What the colours say, in words. */
export const describeCounts = (counts: Counts, filter: StatProjectFilter) => {
  const sum = sumOf(counts, filter);
  return filter === StatProjectFilter.ALL && sum > 0
    ? t('dashboardScreen.statistics.splitLabel', { sum, pro: counts.pro, perso: counts.perso })
    : String(sum);
};
