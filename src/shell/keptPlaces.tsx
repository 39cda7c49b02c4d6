import { type ReactNode, use, useState } from 'react';
import { defineContext } from '@/data/manager/contexts';

const KeptPlacesContext = defineContext<Map<string, { current: unknown }> | null>(null);

/** Remembers how lists were left, for as long as the user is signed in. */
export const KeptPlaces = ({ children }: { children: ReactNode }) => {
  const [places] = useState(() => new Map());
  return <KeptPlacesContext value={places}>{children}</KeptPlacesContext>;
};

/** A value that outlives its view under this name. Without a name it is the view's own. */
export const useKept = <Value,>(name: string | undefined, getFirst: () => Value) => {
  const places = use(KeptPlacesContext);
  const [value] = useState(() => {
    const kept = (name && places?.get(name)) || { current: getFirst() };
    if (name) places?.set(name, kept);
    return kept as { current: Value };
  });
  return value;
};

export const useKeptOffset = (name: string | undefined, getFirst = () => 0) => useKept(name, getFirst);
