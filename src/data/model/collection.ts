/**
 * How the store keeps the entities of one kind. `Incoming` names the fields that an answer of the service
 * brings in another form than the stored entity has them; the setter turns them into stored ones or drops them.
 */
export interface CollectionDef<
  Entity extends object = any,
  Incoming extends object = any,
  Key extends string = string,
  IdKey extends string = string,
> {
  key: Key;
  idKey: IdKey;
  entitySetter?: (entity: Written<Entity, Incoming>) => Entity;
  /** What stands in the fields that no answer has filled. */
  blank?: Partial<Entity>;
}

/** The record with a value in each of these fields. */
export type Filled<Fields, Field extends keyof Fields> = Omit<Fields, Field> & Required<Pick<Fields, Field>>;

/** Gives an entity its final shape. */
export function setterOf({ entitySetter, blank }: CollectionDef) {
  if (!blank) return entitySetter;
  const fields = Object.keys(blank);
  return (written: Record<string, unknown>) => {
    let entity = entitySetter ? entitySetter(written) : written;
    for (const field of fields) {
      if (entity[field] != null || entity[field] === blank[field]) continue;
      if (entity === written) entity = { ...written };
      entity[field] = blank[field];
    }
    return entity;
  };
}

/** What a write may carry: any stored field and any incoming one. */
export type Written<Entity extends object, Incoming extends object> = Partial<Omit<Entity, keyof Incoming>> &
  Partial<Incoming>;

// biome-ignore lint/complexity/noBannedTypes: no incoming fields of its own
export const defineCollection = <Entity extends object, Incoming extends object = {}>() => {
  return <const Key extends string, const IdKey extends keyof Entity & string>(
    def: CollectionDef<Entity, Incoming, Key, IdKey>,
  ) => def;
};
