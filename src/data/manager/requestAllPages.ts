import type { Page } from '@/data/model/server';
import { reasonOf } from './errors';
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
  /** Gets the first page when others are to follow. */
  onFirstPage?: (items: Item[], impactedItems: Items | undefined) => Promise<void> | undefined;
}

/** The list may have become shorter since its last page was read. */
const endOfList = (error: unknown) => {
  if (reasonOf(error) !== 'notFound') throw error;
  return undefined;
};

/** Reads a paged list to its end, one page after the other. */
export const requestAllPages = async <Request extends PageRequest, Item, Items>({
  requestFn,
  abortSignal,
  urlFilters: { filterObject: _, page: firstPage, ...filters } = {},
  pageSize,
  onFirstPage,
  ...target
}: Options<Request, Item, Items> & Omit<Request, 'urlFilters'>) => {
  // A page size among the filters replaces the given one.
  const requestPage = (page: number) =>
    requestFn(
      { ...target, urlFilters: { page, pageSize: pageSize || 200, ...filters } } as unknown as Request,
      abortSignal,
    );
  let page = Number(firstPage ?? 1);
  let answer: Awaited<ReturnType<typeof requestPage>> | undefined = await requestPage(page);
  const impactedItems = page === 1 ? answer.impactedItems : undefined;
  if (page === 1 && answer.result.next) await onFirstPage?.(answer.result.results, impactedItems);
  const result: Item[] = [];
  while (answer) {
    result.push(...answer.result.results);
    page++;
    answer = answer.result.next ? await requestPage(page).catch(endOfList) : undefined;
  }
  return { result, impactedItems };
};
