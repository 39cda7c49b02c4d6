import { use } from 'react';
import { defineContext } from './contexts';

/** A context without a default: a view that stands outside its provider says so instead of doing nothing. */
export const provided = <Value>(name: string) => {
  const Context = defineContext<Value | null>(null);
  Context.displayName = name;
  const useValue = () => {
    const value = use(Context);
    if (value === null) throw new Error(`${name} is read outside its provider`);
    return value;
  };
  return [Context, useValue] as const;
};
