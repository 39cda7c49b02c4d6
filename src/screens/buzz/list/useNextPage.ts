import { useEffect, useState } from 'react';
import type { Id } from '@/data/model/server';
import { paginateReceivedBuzzs } from '@/data/store/accounts/buzzs.records';
import { useApiData } from '@/shell/requests';
import { useComeback } from '@/shell/useComeback';

/** Loads page after page as long as one is wanted. After a failure it waits until one is wanted anew, or for `retry`. */
export const useNextPage = (filter: Id | null, isWanted: boolean) => {
  const { run, isConnected } = useApiData({ modifiers: [paginateReceivedBuzzs], isInBackground: true });
  // A new record each time: a quick answer may be there before "loading" was drawn.
  const [last, setLast] = useState<{ status: 'idle' | 'loading' | 'failed' }>({ status: 'idle' });
  const retry = () => setLast({ status: 'idle' });
  if (last.status === 'failed' && !isWanted) retry();
  useComeback(last.status === 'failed' ? retry : undefined);

  useEffect(() => {
    if (last.status !== 'idle' || !isWanted || !isConnected) return;
    setLast({ status: 'loading' });
    run('paginateReceivedBuzzs', { page: 'next', filter }).then((isThere) =>
      setLast({ status: isThere ? 'idle' : 'failed' }),
    );
  }, [last, isWanted, isConnected, filter, run]);

  return { status: last.status, retry };
};
