import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { PROJECTS_URL } from './segments';

/** How an export names the task states that it knows. */
export const EXPORT_TASK_STATE_CODES: Partial<Record<string, number>> = {
  NOT_COMPLETED: 1,
  COMPLETED: 2,
  LATE: 3,
  IN_TIME: 4,
  TO_COME: 5,
  PLANNED: 6,
  NOT_PLANNED: 7,
  ANCHORED: 8,
  NOT_ANCHORED: 9,
};

export interface TimelogExportQuery {
  projectIds?: readonly Server.Id[] | null;
  folderId?: Server.Id | null;
  filterId?: Server.Id | null;
  groupBy?: string | null;
  toUnit?: string | null;
  flat?: boolean | null;
  filetype?: string | null;
  /** Names of task states; those that an export does not know count for nothing. */
  taskFilters?: readonly string[];
  memberFilters?: readonly Server.Id[];
  memberUserFilters?: readonly Server.Id[];
  groupFilters?: readonly Server.Id[];
  labelFilters?: readonly Server.Id[];
  start?: Server.Day | null;
  finish?: Server.Day | null;
  dateFormat?: string | null;
  options?: readonly string[];
}

/** A filter without entries does not filter. */
const filled = <Item>(list: readonly Item[] = []) => (list.length > 0 ? list : undefined);

const exportQuery = (filters: TimelogExportQuery) =>
  query(
    {
      ids: filters.projectIds,
      folder_id: filters.folderId,
      filter_id: filters.filterId,
      group_by: filters.groupBy,
      to_unit: filters.toUnit,
      flat: filters.flat,
      filetype: filters.filetype,
      states: filled(filters.taskFilters?.flatMap((name) => EXPORT_TASK_STATE_CODES[name] ?? [])),
      members: filled(filters.memberFilters),
      users: filled(filters.memberUserFilters),
      tags: filled(filters.groupFilters),
      labels: filled(filters.labelFilters),
      start: filters.start,
      finish: filters.finish,
      date_format: filters.dateFormat,
    },
    filters.options,
  );

export const getProjectTimelogsExport = (
  rest: RestClient,
  projectId: Server.Id,
  filters: TimelogExportQuery,
) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), 'export-timelogs'),
    query: exportQuery(filters),
    isLongWork: true,
  });

export const getProjectsTimelogsExport = (rest: RestClient, filters: TimelogExportQuery) =>
  rest.request<void>({
    url: path(PROJECTS_URL, 'export-timelogs'),
    query: exportQuery(filters),
    isLongWork: true,
  });

export const getProjectTasksReporting = (
  rest: RestClient,
  projectId: Server.Id,
  filters: Record<string, unknown>,
) =>
  rest.request<Server.Envelope<Server.ReportRow[]>>({
    url: path(PROJECTS_URL, value(projectId), 'tasks-reporting'),
    // This request takes "true" and "false" where the others take 1 and 0.
    query: query(Object.fromEntries(Object.entries(filters).map(([key, filter]) => [key, String(filter)]))),
  });
