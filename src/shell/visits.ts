import { useEffect } from 'react';
import type { Visit } from '@/data/manager/requests';
import type { Navigate } from './navigation';
import { matchRoute } from './routeRecord';
import { routeAt } from './routes';

const covers = new Set<symbol>();

/** For what the user opens over a screen: a window, the side bar. */
export const useCover = (isOpen = true) =>
  useEffect(() => {
    if (!isOpen) return;
    const cover = Symbol();
    covers.add(cover);
    return () => void covers.delete(cover);
  }, [isOpen]);

/** The same for all tabs of a screen. */
const screenAt = (pathname: string) => {
  const { path = '' } = routeAt(pathname) ?? {};
  const params = matchRoute({ path }, pathname) as object | null;
  return JSON.stringify([path, { ...params, '*': null }]);
};

/** Notes where the user is. It asks the history, since a screen that was left stays until the next one is drawn. */
export const beginVisit = (navigate: Navigate): Visit => {
  const getPathname = () => navigate.entries[navigate.index]!.pathname;
  const first = getPathname();
  const firstCovers = new Set(covers);
  const hasLeft = () => getPathname() !== first && screenAt(getPathname()) !== screenAt(first);
  return { hasLeft, hasMovedOn: () => hasLeft() || [...covers].some((cover) => !firstCovers.has(cover)) };
};
