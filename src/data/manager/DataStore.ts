import type { CollectionDef } from '@/data/model/collection';
import { type Entity, type EntitySetter, EntityTable } from './EntityTable';
import type { Store } from './storeTypes';
import { Places } from './tracking';
import { recomputation, type Writer, Writers } from './Writers';

type Id = string | number | null | undefined;
type Ids = readonly (string | number)[];

export interface StoreDefinitions {
  rootDef?: { entitySetter?: EntitySetter };
  collectionsDefs: readonly CollectionDef[];
}

/** Who reads and writes at the moment, and what has been written since it was last asked. */
interface Access {
  writers: Writers;
  writer: Writer;
  reads: Places | null;
  writes: Places;
}

const ROOT = 'root';
const NOW = 'now';
export const QUARTER_OF_AN_HOUR = 15 * 60_000;

const currentQuarter = () => new Date(Math.floor(Date.now() / QUARTER_OF_AN_HOUR) * QUARTER_OF_AN_HOUR);

const add = (list: unknown, ids: Ids) => [...new Set([...((list as Ids | null | undefined) ?? []), ...ids])];
const remove = (list: unknown, ids: Ids) =>
  ((list as Ids | null | undefined) ?? []).filter((id) => !ids.includes(id));

class Collection {
  readonly #def: CollectionDef;
  readonly #access: Access;
  readonly #table: EntityTable;

  constructor(def: CollectionDef, access: Access) {
    this.#def = def;
    this.#access = access;
    this.#table = new EntityTable(def.entitySetter, access.writers, (id) => access.writes.add(def.key, id));
  }

  getEntity(id: Id) {
    const key = String(id);
    this.#access.reads?.add(this.#def.key, key);
    return this.#table.get(key);
  }

  getEntities(ids?: Ids | null) {
    const entities = (ids ?? []).map((id) => this.getEntity(id));
    return entities.filter((entity) => entity !== undefined);
  }

  getAllEntities() {
    this.#access.reads?.addWhole(this.#def.key);
    return this.#table.getAll();
  }

  includes(id: Id) {
    return this.getEntity(id) !== undefined;
  }

  setEntity(entity: Entity) {
    const id = entity[this.#def.idKey];
    // Nobody could find it again, and whoever looks for an absent id must not.
    if (id === undefined || id === null) return;
    this.#table.write(String(id), entity, this.#access.writer);
  }

  setEntities(entities: readonly Entity[]) {
    for (const entity of entities) this.setEntity(entity);
  }

  deriveEntity(entity: Entity) {
    this.#table.write(String(entity[this.#def.idKey]), entity, this.#access.writer, false);
  }

  updateEntityArray(id: Id, field: string, ids: Ids) {
    this.#writeList(id, field, (list) => add(list, ids));
  }

  removeEntityArray(id: Id, field: string, ids: Ids) {
    this.#writeList(id, field, (list) => remove(list, ids));
  }

  clear() {
    this.#table.clear();
    this.#access.writes.addWhole(this.#def.key);
  }

  #writeList(id: Id, field: string, change: (list: unknown) => Ids) {
    const entity = this.getEntity(id);
    if (entity) this.deriveEntity({ [this.#def.idKey]: id, [field]: change(entity[field]) });
  }
}

const NOBODY = {};

class Root {
  readonly #access: Access;
  readonly #table: EntityTable;

  constructor(entitySetter: EntitySetter | undefined, access: Access) {
    this.#access = access;
    this.#table = new EntityTable(entitySetter, access.writers, (_, old = {}, entity = {}) => {
      for (const field of Object.keys({ ...old, ...entity })) {
        if (old[field] !== entity[field]) access.writes.add(ROOT, field);
      }
    });
  }

  getEntity(): Entity {
    const root = this.#table.get(ROOT) ?? NOBODY;
    return this.#access.reads?.noteFieldsOf(ROOT, root) ?? root;
  }

  setEntity(fields: Entity) {
    this.#table.write(ROOT, fields, this.#access.writer);
  }

  updateEntityArray(field: string, ids: Ids) {
    this.#writeList(field, (list) => add(list, ids));
  }

  removeEntityArray(field: string, ids: Ids) {
    this.#writeList(field, (list) => remove(list, ids));
  }

  clear() {
    this.#table.clear();
    this.#access.writes.addWhole(ROOT);
  }

  #writeList(field: string, change: (list: unknown) => Ids) {
    const list = change(this.#table.get(ROOT)?.[field]);
    this.#table.write(ROOT, { [field]: list }, this.#access.writer, false);
  }
}

/** The entities that the client has loaded, with notes of what is read and written. */
export class DataStore {
  readonly writers = new Writers();
  readonly #access: Access = {
    writers: this.writers,
    writer: recomputation,
    reads: null,
    writes: new Places(),
  };
  readonly #collections: Map<string, Collection>;
  readonly #onReset: () => void;
  #now = currentQuarter();

  readonly root: Root;
  readonly collections = {
    get: (key: string) => {
      const collection = this.#collections.get(key);
      if (!collection) throw new Error(`The store has no collection "${key}"`);
      return collection;
    },
  };

  constructor({ rootDef, collectionsDefs }: StoreDefinitions, onReset = () => {}) {
    this.root = new Root(rootDef?.entitySetter, this.#access);
    this.#collections = new Map(collectionsDefs.map((def) => [def.key, new Collection(def, this.#access)]));
    this.#onReset = onReset;
  }

  /** The same store, with the types that its definitions give it. */
  get typed() {
    return this as unknown as Store;
  }

  get now() {
    this.#access.reads?.addWhole(NOW);
    return this.#now;
  }

  updateNow() {
    const now = currentQuarter();
    if (now.getTime() === this.#now.getTime()) return;
    this.#now = now;
    this.#access.writes.addWhole(NOW);
  }

  reset() {
    this.root.clear();
    for (const collection of this.#collections.values()) collection.clear();
    this.#onReset();
  }

  /** Runs a selector and notes what it reads. */
  read<Result>(reads: Places, select: () => Result): Result {
    const before = this.#access.reads;
    this.#access.reads = reads;
    try {
      return select();
    } finally {
      this.#access.reads = before;
    }
  }

  /** Runs a callback of a request, which writes in the given role. */
  writeAs<Result>(writer: Writer, callback: () => Result) {
    const before = this.#access.writer;
    this.#access.writer = writer;
    try {
      return callback();
    } finally {
      this.#access.writer = before;
    }
  }

  /** What has been written since the last call. */
  takeWrites() {
    const { writes } = this.#access;
    this.#access.writes = new Places();
    return writes;
  }
}
