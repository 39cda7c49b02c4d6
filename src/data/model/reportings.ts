import { defineCollection } from './collection';
import type * as Server from './server';

export type ReportingRow = Server.ReportRow;
export const reportingDef = defineCollection<ReportingRow>()({ key: 'reportings', idKey: 'id' });

/** A saved pivot table over tasks and timelogs. */
export interface ReportingDashboardItem extends Server.Report {
  reportingIds?: Server.Id[];
}
export const reportingDashboardItemsDef = defineCollection<ReportingDashboardItem>()({
  key: 'reportingDashboardItems',
  idKey: 'id',
});

export const SELECTOR_RESULT_OPTIONS = [
  'tableLabel',
  'tableHeatmapLabel',
  'tableColHeatmapLabel',
  'tableRowHeatmapLabel',
] as const;

export const SELECTOR_RESULT_SUB_OPTIONS = [
  'countLabel',
  'countUniqueValuesLabel',
  'sumLabel',
  'sumoverSumLabel',
  'sumAsFractionOfTotalLabel',
  'sumAsFractionOfRowsLabel',
  'sumAsFractionOfColumnsLabel',
] as const;

export const SELECTOR_REPORTING_OPTIONS = [
  'task.name',
  'task.start',
  'task.finish',
  'tasklist.name',
  'project.name',
  'member.name',
  'timelog.periodDate',
] as const;

export const REPORTING_TIME_FIELDS = [
  'timelog.achieved',
  'timelog.estimated',
  'timelog.remaining',
  'timelog.estimatedInitial',
  'timelog.total',
] as const;
export const SELECTOR_REPORTING_VALS_OPTIONS = REPORTING_TIME_FIELDS;
export const REPORTING_DATE_FIELDS = ['timelog.periodDate', 'task.start', 'task.finish'] as const;

export const REPORTING_DATE_NO_GRAIN = 'none';
export const REPORTING_DATE_GRAIN_DAY = 'day';
export const REPORTING_DATE_GRAIN_WEEK = 'week';
export const REPORTING_DATE_GRAIN_MONTH = 'month';
export const REPORTING_DATE_GRAIN_QUARTER = 'quarter';
export const REPORTING_DATE_GRAIN_YEAR = 'year';

export const SELECTOR_REPORTING_TIME_GRAIN_OPTIONS = ['day', 'hour'] as const;
export const SELECTOR_REPORTING_DATE_GRAIN_OPTIONS = [
  REPORTING_DATE_GRAIN_DAY,
  REPORTING_DATE_GRAIN_WEEK,
  REPORTING_DATE_GRAIN_MONTH,
  REPORTING_DATE_GRAIN_QUARTER,
  REPORTING_DATE_GRAIN_YEAR,
] as const;

/** How many periods of a grain a date range may span. */
export const SELECTOR_REPORTING_DATE_RANGE_LIMIT = {
  [REPORTING_DATE_NO_GRAIN]: 31,
  [REPORTING_DATE_GRAIN_DAY]: 31,
  [REPORTING_DATE_GRAIN_WEEK]: 26,
  [REPORTING_DATE_GRAIN_MONTH]: 12,
  [REPORTING_DATE_GRAIN_QUARTER]: 8,
  [REPORTING_DATE_GRAIN_YEAR]: 2,
} as const;
