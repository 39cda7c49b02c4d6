import type { Navigate } from '@/shell/navigation';
import { homeRoute } from '@/shell/routes';

/** One step back, or to the start from a place that nothing lies before: phones without a back button need a way out. */
export const goBack = (navigate: Navigate) =>
  navigate.index > 0 ? navigate(-1) : navigate(homeRoute.getPathname(), { replace: true });
