import type { CollectionDef, Written } from './collection';
import { tasksDef } from './tasks';

export * from './tasks';
export * from './user';

export const collectionsDefs = [tasksDef] as const;

type Defs = (typeof collectionsDefs)[number];
type DefOf<Key> = Extract<Defs, { key: Key }>;

/** What the store holds under each collection key. */
export type Entities = {
  [Def in Defs as Def['key']]: Def extends CollectionDef<infer Entity> ? Entity : never;
};

/** What may be written into a collection: its id field and any other fields. */
export type EntityWrite<Key extends keyof Entities> =
  DefOf<Key> extends CollectionDef<infer Entity, infer Incoming, any, infer IdKey>
    ? Written<Entity, Incoming> & Pick<Entity, IdKey & keyof Entity>
    : never;
