import type { Navigate } from './navigation';
import { homeRoute } from './routes';

/** One step back, or to the start from a place that nothing lies before: phones without a back button need a way out. */
export const goBack = (navigate: Navigate) =>
  navigate.index > 0 ? navigate(-1) : navigate(homeRoute.getPathname(), { replace: true });
