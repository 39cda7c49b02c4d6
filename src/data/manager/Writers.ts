/**
 * A request as the store knows it. A load writes what the service had when it was asked for; any other request writes
 * what the user did, before its answer, and then what the service says.
 */
export class Writer {
  readonly isLoad: boolean;
  /** Times are no clock times: they number what happened to requests. */
  readonly start: number;
  answeredAt: number;
  isRefused = false;
  readonly #settlings = new Map<object, () => void>();

  constructor(isLoad: boolean, start: number, answeredAt = isLoad ? start : Number.POSITIVE_INFINITY) {
    this.isLoad = isLoad;
    this.start = start;
    this.answeredAt = answeredAt;
  }

  get isAnswered() {
    return this.answeredAt < Number.POSITIVE_INFINITY;
  }

  /** Whether its value counts where both have written, whichever of the two answers arrived first. */
  isAfter(other: Writer) {
    if (this.isLoad === other.isLoad) return this.start > other.start;
    // A load may have missed what had not been answered when it began.
    return this.isLoad ? this.start > other.answeredAt : this.answeredAt > other.start;
  }

  /** Names what settles an entity that it has written: done at its answer, and when it is settled itself. */
  addEntity(entity: object, settle: () => void) {
    this.#settlings.set(entity, settle);
  }

  settleEntities() {
    for (const settle of this.#settlings.values()) settle();
  }
}

/**
 * Writes what is worked out anew after a refusal, and whatever is written outside of requests. It lies on top of all and,
 * being older than any request, gives way to every answer.
 */
export const recomputation = new Writer(false, 0, 0);

/** Knows which requests run, and from when on the store can count on what one has written. */
export class Writers {
  #time = 0;
  /** In the order in which they began. */
  readonly #running = new Set<Writer>();
  readonly #endedUnsettled = new Set<Writer>();

  begin(isLoad: boolean) {
    this.#time++;
    const writer = new Writer(isLoad, this.#time);
    this.#running.add(writer);
    return writer;
  }

  answer(writer: Writer, isAccepted: boolean) {
    this.#time++;
    writer.isRefused = !isAccepted;
    writer.answeredAt = this.#time;
    writer.settleEntities();
  }

  end(writer: Writer) {
    this.#running.delete(writer);
    if (writer.isAnswered) this.#endedUnsettled.add(writer);
    for (const ended of this.#endedUnsettled) {
      if (!this.isSettled(ended)) continue;
      this.#endedUnsettled.delete(ended);
      ended.settleEntities();
    }
  }

  /**
   * Whether all requests that still run began after its answer. Until then one of them can bring an answer that knows
   * nothing of what was written.
   */
  isSettled(writer: Writer) {
    if (!writer.isAnswered) return false;
    for (const other of this.#running) {
      // The first one is the oldest and speaks for all.
      if (other !== writer) return other.start > writer.answeredAt;
    }
    return true;
  }
}
