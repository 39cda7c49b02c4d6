import { areDeeplyEqual } from './areDeeplyEqual';
import { applyEdits, areIds, type Edit, type Edits, editBetween, editsBetween, pairFields } from './edits';
import type { Writer } from './Writers';

type Entity = Record<string, unknown>;

/** What one request has done to the entity. */
interface Layer {
  writer: Writer;
  /** Whether there was no such entity before. */
  creates: boolean;
  edits: Edits;
}

const inTurn = (first: Edit | undefined, second: Edit): Edit =>
  first ? (value) => second(first(value)) : second;

/** Takes the edits of a field out of the layers and makes one of them. */
const takeOut = (path: string, layers: readonly Layer[]) => {
  let taken: Edit | undefined;
  for (const { edits } of layers) {
    const edit = edits.get(path);
    if (edit) taken = inTurn(taken, edit);
    edits.delete(path);
  }
  return taken;
};

/**
 * A load can write a record inside an entity as `{ ...stored, start }` and build on its lists of ids. Such values come
 * from the store, with the unanswered changes in them, and tell nothing about the service.
 */
const mayBeReadBack = (old: unknown, next: unknown) => old === next || areIds(next);

/**
 * An entity with changes that the store cannot count on yet. They lie in layers above what is certain:
 *
 *     name C   renamed by the user, not answered yet
 *     name B   renamed before and accepted, but an older load still runs and may bring A
 *     name A   the base
 *
 * Views see C. A refusal takes its layer out, and they see B again. The lowest layer goes into the base when it is
 * settled; with the last one gone, the entity is an ordinary one.
 */
export class UnsettledEntity {
  readonly #normalise: (entity: Entity) => Entity;
  #base: Entity | undefined;
  /** The lowest first. */
  #layers: Layer[] = [];

  constructor(base: Entity | undefined, normalise: (entity: Entity) => Entity) {
    this.#base = base;
    this.#normalise = normalise;
  }

  /** What views see. */
  get seen() {
    return this.#layers.reduce((entity, layer) => this.#apply(entity, layer), this.#base);
  }

  /** Puts what the user does above all that is known. */
  change(writer: Writer, fields: Entity, seen: Entity | undefined) {
    const edits = editsBetween(seen ?? {}, fields);
    if (seen && edits.size === 0) return;
    const top = this.#layers.at(-1);
    if (top?.writer !== writer) {
      this.#layers.push({ writer, creates: !seen, edits });
      return;
    }
    for (const [name, edit] of edits) top.edits.set(name, inTurn(top.edits.get(name), edit));
  }

  /**
   * Puts what an answer brings below the changes that it can't know of, in place of the others. `isLoaded` says that the
   * fields are the service's own. Otherwise they were made from what is seen, and only the difference is news.
   */
  receive(writer: Writer, fields: Entity, seen: Entity | undefined, isLoaded: boolean) {
    const isLater = (layer: Layer) => layer.writer.isAfter(writer);
    const creates = isLoaded || !seen;
    const place = this.#findPlace(isLater, creates);
    // Not all that lies above is later. What the others did to a field moves down, ahead of the news.
    const earlierAbove = this.#layers.slice(place).filter((layer) => !isLater(layer));
    const edits: Edits = new Map();
    for (const { path, isInside, old, next } of pairFields(seen ?? {}, fields)) {
      const isFromService = isLoaded && !(isInside && mayBeReadBack(old, next));
      if (!isFromService && areDeeplyEqual(old, next)) continue;
      if (isFromService) this.#forgetKnown(path, old, next, isLater);
      const earlier = takeOut(path, earlierAbove);
      edits.set(path, isFromService ? () => next : inTurn(earlier, editBetween(path, old, next)));
    }
    if (!seen || edits.size > 0) this.#layers.splice(place, 0, { writer, creates, edits });
  }

  /**
   * Takes out the changes of a field that a loaded value has in it already: those answered before the load began, with
   * whatever was sent before them. A value that is just what is seen has all of them in it, answered or not.
   */
  #forgetKnown(path: string, old: unknown, next: unknown, isLater: (layer: Layer) => boolean) {
    const knowsAll = areDeeplyEqual(old, next);
    const known = this.#layers.filter(
      (layer) => !layer.writer.isLoad && layer.edits.has(path) && (knowsAll || !isLater(layer)),
    );
    const lastStart = Math.max(...known.map(({ writer }) => writer.start));
    for (const { writer, edits } of this.#layers) if (writer.start <= lastStart) edits.delete(path);
    // An older load that still runs would bring the value from before these changes: the last one keeps it below.
    const lastAnswered = known.findLast((layer) => isLater(layer) && layer.writer.isAnswered);
    lastAnswered?.edits.set(path, () => next);
  }

  /** Below the first later layer, but above the one that made the entity: below that, there is nothing to write on. */
  #findPlace(isLater: (layer: Layer) => boolean, creates: boolean) {
    const firstLater = this.#layers.findIndex(isLater);
    const creation = this.#base || creates ? -1 : this.#layers.findIndex((layer) => layer.creates);
    return firstLater < 0 ? this.#layers.length : Math.max(firstLater, creation + 1);
  }

  /** Drops what was refused and takes what is settled into the base. Tells whether no layer is left. */
  settle(isSettled: (writer: Writer) => boolean) {
    this.#layers = this.#layers.filter(({ writer }) => !writer.isRefused);
    while (this.#layers[0] && isSettled(this.#layers[0].writer)) {
      this.#base = this.#apply(this.#base, this.#layers.shift()!);
    }
    return this.#layers.length === 0;
  }

  /** Where the change that made the entity was refused, later ones have nothing left to change. */
  #apply(entity: Entity | undefined, { creates, edits }: Layer) {
    return entity || creates ? this.#normalise(applyEdits(entity ?? {}, edits)) : undefined;
  }
}
