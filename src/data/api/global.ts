/*
 * Builds requests that aren't tied to one project or user record: the supported API version, the
 * search and the list of time zones. The search is the only one with a choice to make, between a
 * text in the path and filters in a body.
 */
import { path, typed } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';

/**
 * Either part may arrive as a number or a string. Convert before comparing, since as strings '10'
 * sorts before '9'.
 */
export const getApiVersionSupport = (rest: RestClient) =>
  rest.request<Server.Envelope<{ current: Record<'major' | 'minor', number | string> }>>({
    url: path('global', 'version'),
  });

export interface Search {
  /** Percent-encoded by the caller. */
  query?: string;
  projectIds?: readonly Server.Id[];
  searchfilters?: object;
}
/** Searches for a text, or by filters when there are some. */
export const getSearchResults = (rest: RestClient, search: Search) => {
  // Both kinds of search restrict projects through the query string, even the POST. The choice
  // below tests for presence only: an empty `searchfilters` object still counts as filters, and
  // `search.query` is then ignored.
  const projects = query({ projects: search.projectIds });
  return rest.request<Server.Envelope<Server.SearchResults>>(
    search.searchfilters
      ? {
          url: path('global', 'search'),
          query: projects,
          method: 'POST',
          body: { filters: search.searchfilters },
        }
      : { url: path('global', 'search', typed(search.query)), query: projects },
  );
};

export const getTimezones = (rest: RestClient) =>
  rest.request<Server.Envelope<string[]>>({ url: path('global', 'timezones') });
