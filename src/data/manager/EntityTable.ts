import { areDeeplyEqual } from './areDeeplyEqual';
import { UnsettledEntity } from './UnsettledEntity';
import { recomputation, type Writer, type Writers } from './Writers';

export type Entity = Record<string, unknown>;
export type EntitySetter = (entity: any) => object;

type Tell = (id: string, old: Entity | undefined, entity: Entity | undefined) => void;

/** Immutable entities by id, in the order in which each was first stored. */
export class EntityTable {
  readonly #setter?: EntitySetter;
  readonly #writers: Writers;
  readonly #tell: Tell;
  readonly #entities = new Map<string, Entity>();
  readonly #unsettled = new Map<string, UnsettledEntity>();

  constructor(setter: EntitySetter | undefined, writers: Writers, tell: Tell) {
    this.#setter = setter;
    this.#writers = writers;
    this.#tell = tell;
  }

  get(id: string) {
    return this.#entities.get(id);
  }

  getAll() {
    return [...this.#entities.values()];
  }

  /**
   * Merges the fields into the entity. Most writes bring nothing new, so they are looked at first. `isLoaded` says
   * that the values are the service's own and not made from what is stored.
   */
  write(id: string, fields: Entity, writer: Writer, isLoaded = writer.isLoad) {
    const old = this.#entities.get(id);
    const unsettled = this.#unsettled.get(id);
    // What a load brings on its own is what the service has: nobody can refuse it.
    const isCertain = writer.isLoad || this.#writers.isSettled(writer);
    if (unsettled || !isCertain) {
      this.#writeUnsettled(
        id,
        unsettled ?? new UnsettledEntity(old, this.#normalise),
        fields,
        writer,
        isLoaded,
      );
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

  #writeUnsettled(id: string, entity: UnsettledEntity, fields: Entity, writer: Writer, isLoaded: boolean) {
    const seen = this.#entities.get(id);
    if (!writer.isAnswered || writer === recomputation) entity.change(writer, fields, seen);
    else entity.receive(writer, fields, seen, isLoaded);
    const settle = () => {
      // The store may have been emptied since.
      if (this.#unsettled.get(id) !== entity) return;
      if (entity.settle(this.#isSettled)) this.#unsettled.delete(id);
      this.#show(id, entity.seen);
    };
    this.#unsettled.set(id, entity);
    // A recomputation is settled from the start.
    if (writer !== recomputation) writer.addEntity(entity, settle);
    settle();
  }

  readonly #isSettled = (writer: Writer) => this.#writers.isSettled(writer);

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
