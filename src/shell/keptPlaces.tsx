import { type ReactNode, use, useState } from 'react';
import { defineContext } from '@/data/manager/contexts';

const KeptPlacesContext = defineContext<Map<string, { current: number }> | null>(null);

/** Remembers how far lists were scrolled, for as long as the user is signed in. */
export const KeptPlaces = ({ children }: { children: ReactNode }) => {
  const [places] = useState(() => new Map());
  return <KeptPlacesContext value={places}>{children}</KeptPlacesContext>;
};

/** The offset of the list of this name, which outlives its view. Without a name it is the view's own. */
export const useKeptOffset = (name: string | undefined, getFirst = () => 0) => {
  const places = use(KeptPlacesContext);
  const [offset] = useState(() => {
    const kept = (name && places?.get(name)) || { current: getFirst() };
    if (name) places?.set(name, kept);
    return kept;
  });
  return offset;
};
