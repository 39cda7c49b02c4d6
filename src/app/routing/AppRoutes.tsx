import { Suspense } from 'react';
import { Route, Routes } from 'react-router';
import { type RouteName, routeTable } from '@/shell/routes';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { RouteGuard } from './RouteGuard';

const names = Object.keys(routeTable) as RouteName[];

// Made once: the screens then ignore whatever happens above them.
const routes = (
  <Suspense fallback={<SplashLoadingPage />}>
    <Routes>
      {names.map((name) => (
        <Route key={name} path={routeTable[name].path} element={<RouteGuard key={name} name={name} />} />
      ))}
    </Routes>
  </Suspense>
);

export const AppRoutes = () => routes;
