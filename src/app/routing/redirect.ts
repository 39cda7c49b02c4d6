import type { Location } from 'react-router';
import type { User } from '@/data/model';
import { isFromLink } from '@/shell/linkState';
import { type RouteType, routeTypeEnum } from '@/shell/routeRecord';
import { deleteAccountConfirmationRoute, homeRoute, loginRoute } from '@/shell/routes';

/** Where the user wanted to go before having to sign in. */
interface Remembered {
  target?: Location;
}

/** Where somebody is sent who may not see a place, or null. */
export const redirectFrom = (
  location: Location,
  type: RouteType,
  user: Pick<Partial<User>, 'id' | 'loggedOut' | 'sessionEnded' | 'accountDeleted'>,
): Partial<Location> | null => {
  if (type === routeTypeEnum.AUTH && !user.id) {
    if (user.loggedOut && user.accountDeleted)
      return { pathname: deleteAccountConfirmationRoute.getPathname() };
    // It may be the link that has found the session ended.
    const isStillWanted = !user.loggedOut || (user.sessionEnded && isFromLink(location.state));
    const isWorthKeeping = isStillWanted && location.pathname !== homeRoute.getPathname();
    const state: Remembered | null = isWorthKeeping ? { target: location } : null;
    return { pathname: loginRoute.getPathname(), state };
  }
  if (type === routeTypeEnum.NOT_AUTH && user.id) {
    const { target }: Remembered = location.state ?? {};
    return target ? { ...target } : { pathname: homeRoute.getPathname() };
  }
  return null;
};
