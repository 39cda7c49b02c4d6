import { areDeeplyEqual } from './areDeeplyEqual';
import { applyEdits, areIds, type Edit, type Edits, editBetween, editsBetween, pairs } from './edits';
import type { Writer } from './Writers';

type Entity = Record<string, unknown>;

interface Layer {
  writer: Writer;
  /** Whether there was no such entity before. */
  creates: boolean;
  edits: Edits;
}

const inTurn = (first: Edit | undefined, second: Edit): Edit =>
  first ? (value) => second(first(value)) : second;

/** Records inside an entity are written back whole, and their lists are built on. */
const mayBeReadBack = (old: unknown, next: unknown) => old === next || areIds(next);

/**
 * An entity with changes that are unanswered, or unknown to a request that still runs: what the service had before
 * them, and above that the changes in their order. A refused one is taken out; the others go into what lies below as
 * soon as those before them have.
 */
export class UnsettledEntity {
  readonly #normalise: (entity: Entity) => Entity;
  #below: Entity | undefined;
  #layers: Layer[] = [];

  constructor(below: Entity | undefined, normalise: (entity: Entity) => Entity) {
    this.#below = below;
    this.#normalise = normalise;
  }

  /** What views see. */
  get seen() {
    return this.#layers.reduce((entity, layer) => this.#apply(entity, layer), this.#below);
  }

  /** What the user does lies above all that is known. */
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
   * News lie below what they can't know of, and replace the rest. Much of what is written was read from the store
   * before, with the unanswered changes in it: where that may be, only what differs from the view is news.
   */
  receive(writer: Writer, fields: Entity, seen: Entity | undefined, isLoaded: boolean) {
    const isLater = (layer: Layer) => layer.writer.isAfter(writer);
    const creates = isLoaded || !seen;
    const place = this.#findPlace(isLater, creates);
    const upper = this.#layers.slice(place).filter((layer) => !isLater(layer));
    const edits: Edits = new Map();
    for (const { path, isInside, old, next } of pairs(seen ?? {}, fields)) {
      const isWhole = isLoaded && !(isInside && mayBeReadBack(old, next));
      if (!isWhole && areDeeplyEqual(old, next)) continue;
      if (isWhole) this.#forgetKnown(path, old, next, isLater);
      let earlier: Edit | undefined;
      for (const layer of upper) {
        const edit = layer.edits.get(path);
        if (edit) earlier = inTurn(earlier, edit);
        layer.edits.delete(path);
      }
      edits.set(path, isWhole ? () => next : inTurn(earlier, editBetween(path, old, next)));
    }
    if (!seen || edits.size > 0) this.#layers.splice(place, 0, { writer, creates, edits });
  }

  /**
   * Takes out the changes of a field that a load knows of: those answered before it and whatever was sent before them, or
   * all when it brings what is seen with them. Then the last one keeps older loads from bringing something else.
   */
  #forgetKnown(path: string, old: unknown, next: unknown, isLater: (layer: Layer) => boolean) {
    const knowsAll = areDeeplyEqual(old, next);
    const known = this.#layers.filter(
      (layer) => !layer.writer.isLoad && layer.edits.has(path) && (knowsAll || !isLater(layer)),
    );
    const latest = Math.max(...known.map(({ writer }) => writer.start));
    for (const { writer, edits } of this.#layers) if (writer.start <= latest) edits.delete(path);
    const last = known.findLast((layer) => isLater(layer) && layer.writer.isAnswered);
    last?.edits.set(path, () => next);
  }

  /** Below the first later layer. An entity that a change has made is there only above that change. */
  #findPlace(isLater: (layer: Layer) => boolean, creates: boolean) {
    const firstLater = this.#layers.findIndex(isLater);
    const creation = this.#below || creates ? -1 : this.#layers.findIndex((layer) => layer.creates);
    return firstLater < 0 ? this.#layers.length : Math.max(firstLater, creation + 1);
  }

  /** Takes in what has been settled. Gives whether that was all. */
  settle(isSettled: (writer: Writer) => boolean) {
    this.#layers = this.#layers.filter(({ writer }) => !writer.isRefused);
    while (this.#layers[0] && isSettled(this.#layers[0].writer)) {
      this.#below = this.#apply(this.#below, this.#layers.shift()!);
    }
    return this.#layers.length === 0;
  }

  /** A change of an entity that only a refused change had made has nothing left to change. */
  #apply(entity: Entity | undefined, { creates, edits }: Layer) {
    return entity || creates ? this.#normalise(applyEdits(entity ?? {}, edits)) : undefined;
  }
}
