import type { Page } from '@/data/model/server';
import type { RestClient } from './RestClient';

/** What a request for one page is given, beside the ids that its path and body need. */
export interface PageRequest<UrlFilters extends object = Record<string, unknown>> {
  restClient: RestClient;
  urlFilters: UrlFilters;
}

interface Options<Request extends PageRequest, Item, Items> {
  requestFn: (
    request: Request,
    abortSignal?: AbortSignal,
  ) => Promise<{ result: Page<Item>; impactedItems?: Items }>;
  abortSignal?: AbortSignal;
  urlFilters?: Request['urlFilters'];
  pageSize?: number;
}

/** Reads a paged list to its end, one page after the other. */
export const requestAllPages = async <Request extends PageRequest, Item, Items>({
  requestFn,
  abortSignal,
  urlFilters: { filterObject: _, page: firstPage, ...filters } = {},
  pageSize,
  ...target
}: Options<Request, Item, Items> & Omit<Request, 'urlFilters'>) => {
  const result: Item[] = [];
  let impactedItems: Items | undefined;
  for (let page = Number(firstPage ?? 1), isLast = false; !isLast; page++) {
    // A page size among the filters replaces the given one.
    const urlFilters = { page, pageSize: pageSize || 200, ...filters };
    const answer = await requestFn({ ...target, urlFilters } as unknown as Request, abortSignal);
    result.push(...answer.result.results);
    if (page === 1) impactedItems = answer.impactedItems;
    isLast = !answer.result.next;
  }
  return { result, impactedItems };
};
