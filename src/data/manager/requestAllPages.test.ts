import { describe, expect, it } from 'vitest';
import { RequestError } from './errors';
import type { RestClient } from './RestClient';
import { requestAllPages } from './requestAllPages';

const restClient = {} as RestClient;

/** A list of four pages that notes what it is asked for. Beyond `last` it answers with a failure. */
const pages = (last = 4, status = 404) => {
  const asked: unknown[] = [];
  const requestFn = async ({
    urlFilters,
  }: {
    restClient: RestClient;
    urlFilters: Record<string, unknown>;
  }) => {
    asked.push(Object.entries(urlFilters).join('&'));
    const page = Number(urlFilters.page);
    if (page > last) throw new RequestError('', { status });
    return {
      result: { count: 4, next: page < 4 ? page + 1 : null, results: [`entry ${page}`] },
      impactedItems: { page },
    };
  };
  return { asked, requestFn };
};

describe('requestAllPages', () => {
  it('reads to the end and keeps what came with the first page', async () => {
    const { asked, requestFn } = pages();
    const urlFilters = { filterObject: {}, isLate: true };
    expect(await requestAllPages({ restClient, requestFn, urlFilters })).toEqual({
      result: ['entry 1', 'entry 2', 'entry 3', 'entry 4'],
      impactedItems: { page: 1 },
    });
    expect(asked).toHaveLength(4);
    expect(asked[1]).toBe('page,2&pageSize,200&isLate,true');
  });

  it("starts at the caller's page, with the caller's page size", async () => {
    const { asked, requestFn } = pages();
    const urlFilters = { isLate: true, page: 3, pageSize: 50 };
    const { result, impactedItems } = await requestAllPages({
      restClient,
      requestFn,
      urlFilters,
      pageSize: 600,
    });
    expect(result).toEqual(['entry 3', 'entry 4']);
    expect(impactedItems).toBeUndefined();
    expect(asked).toEqual(['page,3&pageSize,50&isLate,true', 'page,4&pageSize,50&isLate,true']);
  });

  it('ends where the list has become shorter, and fails with any other failure', async () => {
    const read = (last: number, status: number) =>
      requestAllPages({ restClient, requestFn: pages(last, status).requestFn });
    expect((await read(2, 404)).result).toEqual(['entry 1', 'entry 2']);
    await expect(read(2, 503)).rejects.toThrow(RequestError);
    await expect(read(0, 404)).rejects.toThrow(RequestError);
  });
});
