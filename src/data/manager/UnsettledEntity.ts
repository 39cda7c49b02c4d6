import { areDeeplyEqual } from './areDeeplyEqual';
import { type Change, recomputation } from './Change';
import { applyEdits, type Edits, editBetween, editsBetween, hasOwnFields } from './edits';

type Entity = Record<string, unknown>;

interface Layer {
  change: Change;
  /** Whether there was no such entity before the change. */
  creates: boolean;
  edits: Edits;
}

/**
 * An entity with unanswered changes: what the service knows of it, and above that the changes in their order.
 * A refused change is taken out; an accepted one stays in its place until those before it are answered.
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

  /** Gives whether the change is the first of its request here. */
  change(change: Change, fields: Entity, seen: Entity | undefined) {
    const edits = editsBetween(seen ?? {}, fields);
    if (seen && edits.size === 0) return false;
    const top = this.#layers.at(-1);
    const layer = top?.change === change ? top : { change, creates: !seen, edits: new Map() };
    for (const [name, edit] of edits) {
      const earlier = layer.edits.get(name);
      layer.edits.set(name, earlier ? (value: unknown) => edit(earlier(value)) : edit);
    }
    if (layer === top) return false;
    this.#layers.push(layer);
    return true;
  }

  /**
   * News lie below the unanswered changes and replace the answered ones. Much of what is written was read from the
   * store before, with the unanswered changes in it: where that may be, only what differs from the view is news.
   */
  receive(fields: Entity, seen: Entity | undefined, isLoaded: boolean) {
    if (!this.#below && !isLoaded) {
      this.change(recomputation, fields, seen);
      return;
    }
    const below = { ...this.#below };
    for (const name in fields) {
      const value = fields[name];
      const isWhole = isLoaded && !(hasOwnFields(value) && hasOwnFields(below[name]));
      if (!isWhole && areDeeplyEqual(seen?.[name], value)) continue;
      const known = this.#takeAnswered(name, below[name]);
      below[name] = isWhole ? value : editBetween(name, seen?.[name], value)(known);
    }
    this.#below = this.#normalise(below);
  }

  /** Takes in what has been answered. Gives whether nothing unanswered is left. */
  settle() {
    this.#layers = this.#layers.filter(({ change }) => !change.isRefused);
    while (this.#layers[0]?.change.isAnswered) {
      this.#below = this.#apply(this.#below, this.#layers.shift()!);
    }
    return this.#layers.length === 0;
  }

  #takeAnswered(name: string, value: unknown) {
    for (const { change, edits } of this.#layers) {
      const edit = change.isAnswered && edits.get(name);
      if (!edit) continue;
      value = edit(value);
      edits.delete(name);
    }
    return value;
  }

  /** A change of an entity that only a refused change had made has nothing left to change. */
  #apply(entity: Entity | undefined, { creates, edits }: Layer) {
    return entity || creates ? this.#normalise(applyEdits(entity ?? {}, edits)) : undefined;
  }
}
