import { useEffect, useEffectEvent, useState } from 'react';
import type { Id, SearchResults } from '@/data/model/server';
import { getSearchResults } from '@/data/store/accounts/global.records';
import { logError } from '@/shell/logError';
import { type Load, useApiData } from '@/shell/requests';
import { useComeback } from '@/shell/useComeback';

/** One search, for the life of the view. What it finds stays out of the store. */
export const useSearch = (query: string, projectId: Id | undefined) => {
  const { modify } = useApiData({ modifiers: [getSearchResults], isInBackground: true });
  const [results, setResults] = useState<Partial<SearchResults>>();
  const [hasFailed, setFailed] = useState(false);

  const search = async () => {
    setFailed(false);
    try {
      const projectIds = projectId ? [projectId] : undefined;
      setResults((await modify('getSearchResults', { query: encodeURIComponent(query), projectIds })).result);
    } catch (error) {
      setFailed(true);
      logError(error);
    }
  };
  const searchFirst = useEffectEvent(search);
  useEffect(() => void searchFirst(), []);
  useComeback(hasFailed ? search : undefined);

  const load: Load = { status: results ? 'there' : hasFailed ? 'failed' : 'loading', retry: search };
  return { results: results ?? {}, load };
};
