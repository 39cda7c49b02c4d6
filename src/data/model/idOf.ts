import type { Id } from './server';

/** The id of a record that the service embeds or, just as well, only names. */
export const idOf = (named: { id: Id } | Id) => (isEmbedded(named) ? named.id : named);

/** Whether the service has sent the record itself. */
export const isEmbedded = <Kind extends { id: Id }>(named: Kind | Id): named is Kind =>
  typeof named === 'object';
