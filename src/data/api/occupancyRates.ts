/*
 * Builds the one request that reads occupancy rates of an account over several kinds of period. It
 * maps the camelCase filters to the snake_case parameters of the service.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { ACCOUNTS_URL } from './segments';

export interface OccupancyQuery {
  membersIds?: Server.Id[] | null;
  projectsIds?: Server.Id[] | null;
  start?: Server.Day | null;
  finish?: Server.Day | null;
  periodTypes?: Server.PeriodType[] | null;
  queryView?: string | null;
}
/**
 * The filters object is required but may be empty. Passing an `abortSignal` lets the caller cancel
 * a request whose filters have since changed.
 */
export const getMemberOccupancyRate = (
  rest: RestClient,
  accountId: Server.Id,
  { membersIds, projectsIds, start, finish, periodTypes, queryView }: OccupancyQuery,
  abortSignal?: AbortSignal,
) =>
  rest.request<Server.Envelope<Server.OccupancyRates>>({
    url: path(ACCOUNTS_URL, value(accountId), 'occupancy-rate', 'multi-period'),
    query: query({
      members_ids: membersIds,
      projects_ids: projectsIds,
      start,
      finish,
      period_types: periodTypes,
      query_view: queryView,
    }),
    abortSignal,
  });
