/** Callbacks that are told of something. `listen` gives the operation that ends the subscription. */
export class Notifier<Message extends unknown[] = []> {
  readonly #listeners = new Set<{ callback: (...message: Message) => void }>();

  readonly listen = (callback: (...message: Message) => void) => {
    const listener = { callback };
    this.#listeners.add(listener);
    return () => {
      this.#listeners.delete(listener);
    };
  };

  tell(...message: Message) {
    for (const { callback } of [...this.#listeners]) callback(...message);
  }
}
