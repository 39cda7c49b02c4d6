import type { PeriodicCounts, Statistic } from '@/data/model/userDetails';
import { CV_UI_COLORS } from '@/ui/theme';
import { StatProjectFilter, TodayPos } from './enums';
import type { Bucket } from './windows';

const { ALL, PRO, PERSO } = StatProjectFilter;

export type Counts = Statistic['count'];
type Kind = keyof Counts;

export const kindColors: Record<Kind, string> = {
  pro: CV_UI_COLORS.PRO_STAT_COLOR,
  perso: CV_UI_COLORS.PERSO_STAT_COLOR,
};

const filters = {
  [ALL]: { kinds: ['pro', 'perso'], average: 'average' },
  [PRO]: { kinds: ['pro'], average: 'averagePro' },
  [PERSO]: { kinds: ['perso'], average: 'averagePerso' },
} as const;

/** The counts that a filter shows, each stacked on the one before. */
export const getSegments = (counts: Counts, filter: StatProjectFilter) => {
  let to = 0;
  return filters[filter].kinds.map((kind) => {
    const from = to;
    to += counts[kind];
    return { kind, from, to };
  });
};

export const sumOf = (counts: Counts, filter: StatProjectFilter) => getSegments(counts, filter).at(-1)!.to;

/** The service leaves out what it has not counted. */
export const countsOf = ({ count }: { count?: Partial<Counts> | null }): Counts => ({
  pro: count?.pro ?? 0,
  perso: count?.perso ?? 0,
});

export const averageOf = (stat: Statistic, filter: StatProjectFilter) => stat[filters[filter].average] ?? 0;

export type Column = Bucket & Counts;

export const getColumns = (buckets: readonly Bucket[], counts: PeriodicCounts | undefined): Column[] =>
  buckets.map((bucket) => ({
    ...bucket,
    pro: counts?.pro?.[bucket.key] ?? 0,
    perso: counts?.perso?.[bucket.key] ?? 0,
  }));

/** Both kinds count whatever the filter, so that columns can be compared from one filter to the other. */
export const getTop = (columns: readonly Counts[], filter: StatProjectFilter, average: number) =>
  Math.max(average, ...columns.flatMap((column) => [column.pro, column.perso, sumOf(column, filter)]));

/** The column with something in it that lies nearest to today's end of the window; -1 where there is none. */
export const getFirstSelection = (
  columns: readonly Counts[],
  filter: StatProjectFilter,
  todayPos: TodayPos,
) => {
  const hasData = (column: Counts) => sumOf(column, filter) > 0;
  return todayPos === TodayPos.START_TODAY ? columns.findIndex(hasData) : columns.findLastIndex(hasData);
};
