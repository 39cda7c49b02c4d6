import { parsePath } from 'react-router';
import { watchPageAddress } from '@/platform/pageAddress';
import type { Navigate } from '@/shell/navigation';
import { notFoundRoute, routeAt, searchRoute } from '@/shell/routes';

const LINK = /^\w+:\/\//;
const PLAIN_SEGMENTS = /^(\/([\w-]*|\*))+$/;

/** Addresses come from outside, and their ids end up in the paths of requests. Only a search may hold any text. */
export const placeOfAddress = (address: string) => {
  const { pathname = '' } = parsePath(address);
  const isSound = PLAIN_SEGMENTS.test(pathname) || routeAt(pathname) === searchRoute;
  return isSound ? address : notFoundRoute.getPathname();
};

/** In the browser, `#/user/agenda` opens that place, and `#corvanta://buzz` stands for that link. */
export const followAddresses = (navigate: Navigate, openLink: (url: string) => void) =>
  watchPageAddress((address) => (LINK.test(address) ? openLink(address) : navigate(placeOfAddress(address))));
