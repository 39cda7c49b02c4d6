// biome-ignore lint/style/noRestrictedImports: the one place that makes contexts
import { type Context, createContext } from 'react';

const contexts: Context<any>[] = [];

/** A context that also reaches what is drawn in another place of the tree, as the windows of iOS are. */
export const defineContext = <Value>(initial: Value) => {
  const context = createContext(initial);
  contexts.push(context);
  return context;
};

/** Those of the code that has been loaded so far. */
export const getContexts = (): Context<any>[] => [...contexts];
