import type { Id } from './server';

/** The id of a record that the service embeds; one that the store has already replaced by its id stays. */
export const idOf = (embedded: { id: Id } | Id | null | undefined) =>
  (typeof embedded === 'object' ? embedded?.id : embedded) ?? null;
