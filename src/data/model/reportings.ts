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
