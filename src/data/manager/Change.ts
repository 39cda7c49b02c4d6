/** A change that views see before the service has answered it. */
export class Change {
  isAnswered = false;
  isRefused = false;
  readonly #updates: (() => void)[] = [];

  /** Names what is to be done to an entity of this change when the answer is there. */
  touch(update: () => void) {
    if (!this.isAnswered) this.#updates.push(update);
  }

  answer(isAccepted: boolean) {
    this.isAnswered = true;
    this.isRefused = !isAccepted;
    for (const update of this.#updates) update();
  }
}

/** What is worked out anew after a refusal counts as a change, the latest one, that needs no answer. */
export const recomputation = new Change();
recomputation.answer(true);
