import { type ComponentType, lazy } from 'react';
import { logError } from './logError';

const RETRY_DELAY = 2000;

/** In the browser the code of a view comes over the same connection as everything else. */
const loadPatiently = async <Code>(load: () => Promise<Code>): Promise<Code> => {
  try {
    return await load();
  } catch (error) {
    logError(error);
    await new Promise((resolve) => setTimeout(resolve, RETRY_DELAY));
    return loadPatiently(load);
  }
};

/** Loads a view's code when the view is first shown. */
export const lazyView = <Props extends object>(load: () => Promise<ComponentType<Props>>) =>
  lazy(async () => ({ default: await loadPatiently(load) }));

const AHEAD_DELAY = 500;

/** Fetches the code that nearly everybody needs next, once the present view is drawn. What it gives calls that off. */
export const loadAhead = (load: () => Promise<unknown>) => {
  const timer = setTimeout(() => load().catch(() => undefined), AHEAD_DELAY);
  return () => clearTimeout(timer);
};
