import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import type { Photo, PhotoLibrary } from '@/platform/photos';
import { logError } from '@/shell/logError';

interface Listing {
  status: 'loading' | 'denied' | 'failed' | 'there';
  photos: readonly Photo[];
  next?: number;
  isLimited?: boolean;
}

const loading: Listing = { status: 'loading', photos: [] };

/** The photos of a library, one page at a time. */
export const usePhotos = (library: PhotoLibrary, pageSize: number) => {
  const [listing, setListing] = useState(loading);
  /** Only the answer to the latest question counts. */
  const awaited = useRef<Promise<Listing>>(undefined);

  const take = async (asking: Promise<Listing>, whenFailed: Listing) => {
    awaited.current = asking;
    const answer = await asking.catch((error) => {
      logError(error);
      return whenFailed;
    });
    if (awaited.current !== asking) return;
    awaited.current = undefined;
    setListing(answer);
  };

  const getFirstPage = async (): Promise<Listing> => {
    const access = await library.requestAccess();
    if (access === 'denied') return { status: 'denied', photos: [] };
    return { status: 'there', isLimited: access === 'limited', ...(await library.getPage(pageSize, 0)) };
  };
  const reload = () => {
    setListing(loading);
    take(getFirstPage(), { status: 'failed', photos: [] });
  };
  const loadMore = () => {
    if (listing.next === undefined || awaited.current) return;
    const longer = library
      .getPage(pageSize, listing.next)
      .then(({ photos, next }) => ({ ...listing, photos: [...listing.photos, ...photos], next }));
    take(longer, listing);
  };

  const start = useEffectEvent(reload);
  const { status, isLimited } = listing;
  const hasNothing = status === 'denied' || status === 'failed';
  useEffect(() => start(), []);
  useEffect(() => (hasNothing ? onForeground(start) : undefined), [hasNothing]);
  useEffect(() => (isLimited ? library.onChange(start) : undefined), [library, isLimited]);

  return { ...listing, reload, loadMore };
};
