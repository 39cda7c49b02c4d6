import type { Location } from 'react-router';
import type { User } from '@/data/model';
import { type RouteType, routeTypeEnum } from '@/shell/routeRecord';
import { homeRoute, loginRoute } from '@/shell/routes';

/** Where the user wanted to go before having to sign in. */
interface Remembered {
  target?: Location;
}

/** Where somebody is sent who may not see a place, or null. */
export const redirectFrom = (
  location: Location,
  type: RouteType,
  user: Pick<Partial<User>, 'id' | 'loggedOut'>,
): Partial<Location> | null => {
  if (type === routeTypeEnum.AUTH && !user.id) {
    const isWorthKeeping = !user.loggedOut && location.pathname !== homeRoute.getPathname();
    const state: Remembered | null = isWorthKeeping ? { target: location } : null;
    return { pathname: loginRoute.getPathname(), state };
  }
  if (type === routeTypeEnum.NOT_AUTH && user.id) {
    const { target }: Remembered = location.state ?? {};
    return target ? { ...target } : { pathname: homeRoute.getPathname() };
  }
  return null;
};
