/**
 * A request that writes into the store: what the user did, before its answer, and then what the service says. A load
 * tells what the service had when it was asked for.
 */
export class Writer {
  readonly isLoad: boolean;
  readonly start: number;
  isAnswered: boolean;
  isRefused = false;
  answeredAt: number;
  readonly #updates = new Map<object, () => void>();

  constructor(isLoad: boolean, start: number) {
    this.isLoad = isLoad;
    this.start = start;
    this.isAnswered = isLoad;
    this.answeredAt = isLoad ? start : Number.POSITIVE_INFINITY;
  }

  /** Whether what it writes holds against the other, whichever of the two answers arrived first. */
  isAfter(other: Writer) {
    if (this.isLoad === other.isLoad) return this.start > other.start;
    // A load may have missed what had not been answered when it began.
    return this.isLoad ? this.start > other.answeredAt : this.answeredAt > other.start;
  }

  /** Names what is to be done to an entity when it is known what became of the request. */
  touch(entity: object, update: () => void) {
    this.#updates.set(entity, update);
  }

  update() {
    for (const update of this.#updates.values()) update();
  }
}

/** What is worked out anew after a refusal, or written outside of requests, lies on top of all until it is loaded. */
export const recomputation = new Writer(false, 0);
recomputation.isAnswered = true;
recomputation.answeredAt = 0;

/** The requests under way, in the order in which they began. */
export class Writers {
  #time = 0;
  readonly #running = new Set<Writer>();
  readonly #held = new Set<Writer>();

  begin(isLoad: boolean) {
    this.#time++;
    const writer = new Writer(isLoad, this.#time);
    this.#running.add(writer);
    return writer;
  }

  answer(writer: Writer, isAccepted: boolean) {
    this.#time++;
    writer.isAnswered = true;
    writer.isRefused = !isAccepted;
    writer.answeredAt = this.#time;
    writer.update();
  }

  end(writer: Writer) {
    this.#running.delete(writer);
    if (writer.isAnswered) this.#held.add(writer);
    for (const held of this.#held) {
      if (!this.isSettled(held)) continue;
      this.#held.delete(held);
      held.update();
    }
  }

  /** Whether no answer can come any more that knows nothing of it. */
  isSettled(writer: Writer) {
    if (!writer.isAnswered) return false;
    for (const other of this.#running) {
      if (other !== writer) return other.start > writer.answeredAt;
    }
    return true;
  }
}
