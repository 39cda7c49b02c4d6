import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type { PageRequest } from '@/data/manager/requestAllPages';
import type * as Server from '@/data/model/server';
import { query } from './query';

export interface ReportFields {
  name?: string;
  projects?: readonly Server.Id[];
  graphResult?: readonly string[];
  graphOption?: readonly string[];
  valOptions?: readonly string[];
  rowOptions?: readonly string[];
  colOptions?: readonly string[];
  dateGrain?: string;
  timeGrain?: string;
  start?: Server.Day | null;
  finish?: Server.Day | null;
}

interface ReportPage extends Record<string, unknown> {
  page?: number;
  pageSize?: number;
  position?: number;
}

export const reportingDashboardRequests = {
  getAll: (rest: RestClient) =>
    rest.request<Server.Envelope<Server.Report[]>>({ url: path('dashboard', 'reporting') }),

  create: (rest: RestClient, body: ReportFields) =>
    rest.request<Server.Envelope<Server.Report>>({
      url: path('dashboard', 'reporting'),
      method: 'POST',
      body,
    }),

  update: (rest: RestClient, reportingId: Server.Id, body: ReportFields) =>
    rest.request<Server.Envelope<Server.Report>>({
      url: path('dashboard', 'reporting', value(reportingId)),
      method: 'PATCH',
      body,
    }),

  delete: (rest: RestClient, reportingId: Server.Id) =>
    rest.request<void>({ url: path('dashboard', 'reporting', value(reportingId)), method: 'DELETE' }),

  /** The place in the list goes into the query, what is reported into the body. */
  getData: (
    { restClient, urlFilters: { page, pageSize, position = 0, ...report } }: PageRequest<ReportPage>,
    abortSignal?: AbortSignal,
  ) =>
    restClient.request<Server.Envelope<Server.Page<Record<string, unknown>>>>({
      url: path('dashboard', 'reporting', 'data'),
      query: query({ page, page_size: pageSize, position }),
      method: 'POST',
      body: report,
      abortSignal,
    }),
};
