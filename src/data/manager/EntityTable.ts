import { areDeeplyEqual } from './areDeeplyEqual';
import { Change } from './Change';
import { UnsettledEntity } from './UnsettledEntity';

export type Entity = Record<string, unknown>;
export type EntitySetter = (entity: any) => object;

type Tell = (id: string, old: Entity | undefined, entity: Entity | undefined) => void;

/** Who writes: a change that waits for its answer, or the answer to a change or to a fetch. */
export type Writer = Change | 'answer' | 'load';

/** Immutable entities by id, in the order in which each was first stored. */
export class EntityTable {
  readonly #setter?: EntitySetter;
  readonly #tell: Tell;
  readonly #entities = new Map<string, Entity>();
  readonly #unsettled = new Map<string, UnsettledEntity>();

  constructor(setter: EntitySetter | undefined, tell: Tell) {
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
  write(id: string, fields: Entity, writer: Writer) {
    const old = this.#entities.get(id);
    const unsettled = this.#unsettled.get(id);
    if (unsettled || (writer instanceof Change && !writer.isAnswered)) {
      this.#writeUnsettled(id, unsettled ?? new UnsettledEntity(old, this.#normalise), fields, writer);
      return;
    }
    const merged = old ? mergeNews(old, fields) : { ...fields };
    if (merged) this.#show(id, this.#normalise(merged));
  }

  clear() {
    this.#entities.clear();
    this.#unsettled.clear();
  }

  readonly #normalise = (entity: Entity) => (this.#setter ? this.#setter(entity) : entity) as Entity;

  #writeUnsettled(id: string, entity: UnsettledEntity, fields: Entity, writer: Writer) {
    const seen = this.#entities.get(id);
    if (!(writer instanceof Change)) {
      entity.receive(fields, seen, writer === 'load');
    } else if (entity.change(writer, fields, seen)) {
      this.#unsettled.set(id, entity);
      writer.touch(() => {
        if (this.#unsettled.get(id) !== entity) return;
        if (entity.settle()) this.#unsettled.delete(id);
        this.#show(id, entity.seen);
      });
    }
    this.#show(id, entity.seen);
  }

  #show(id: string, entity: Entity | undefined) {
    const old = this.#entities.get(id);
    if (areDeeplyEqual(old, entity)) return;
    if (entity) this.#entities.set(id, entity);
    else this.#entities.delete(id);
    this.#tell(id, old, entity);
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
