import { areDeeplyEqual } from './areDeeplyEqual';

export type Entity = Record<string, unknown>;
export type EntitySetter = (entity: any) => object;

type Change = (id: string, old: Entity | undefined, entity: Entity | undefined) => void;

/** Immutable entities by id, in the order in which each was first stored. */
export class EntityTable {
  readonly #setter?: EntitySetter;
  readonly #tell: Change;
  readonly #entities = new Map<string, Entity>();

  constructor(setter: EntitySetter | undefined, tell: Change) {
    this.#setter = setter;
    this.#tell = tell;
  }

  get(id: string) {
    return this.#entities.get(id);
  }

  getAll() {
    return [...this.#entities.values()];
  }

  /** Merges the fields into the entity. Most writes bring nothing new, so they are looked at first. */
  write(id: string, fields: Entity) {
    const old = this.#entities.get(id);
    const merged = old ? mergeNews(old, fields) : { ...fields };
    if (!merged) return;
    const entity = (this.#setter ? this.#setter(merged) : merged) as Entity;
    if (old && areDeeplyEqual(old, entity)) return;
    this.#entities.set(id, entity);
    this.#tell(id, old, entity);
  }

  clear() {
    this.#entities.clear();
  }
}

/** The entity with what differs in the given fields; nothing when all of them are known. */
const mergeNews = (old: Entity, fields: Entity) => {
  let merged: Entity | undefined;
  for (const name in fields) {
    if (areDeeplyEqual(old[name], fields[name])) continue;
    merged ??= { ...old };
    merged[name] = fields[name];
  }
  return merged;
};
