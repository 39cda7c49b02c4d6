import { useEffect } from 'react';
import { type Location, useLocation } from 'react-router';
import { useSelectors } from '@/data/manager/useSelectors';
import { getUser } from '@/data/store/accounts';
import { useLanguage } from '@/i18n';
import { useNavigate } from '@/shell/navigation';
import { type RouteName, routeTable } from '@/shell/routes';
import { redirectFrom } from './redirect';
import { screens } from './screens';

const Redirect = ({ to }: { to: Partial<Location> }) => {
  const navigate = useNavigate();
  // Once: what follows is up to the place that it leads to.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `to` is made anew in every drawing
  useEffect(() => navigate(to, { replace: true }), []);
  return null;
};

/** Draws a route's screen for those who may see it, and sends the others on. */
export const RouteGuard = ({ name }: { name: RouteName }) => {
  useLanguage();
  const { user } = useSelectors([getUser()]);
  const redirect = redirectFrom(useLocation(), routeTable[name].type, user);
  if (redirect) return <Redirect to={redirect} />;
  const Screen = screens[name];
  return <Screen />;
};
