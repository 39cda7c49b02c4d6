import { areDeeplyEqual } from './areDeeplyEqual';
import type { DataManager } from './DataManager';
import type { Readers } from './Readers';
import type { SelectorRecord } from './records';
import { getOriginal, Places, Tracker, untracked } from './tracking';

type Selected = Record<string, unknown>;

/** What one view selects from the store, and what it reads of that. */
export class Selection {
  /** Grows whenever the view must be drawn with other data. */
  version = 0;

  readonly #manager: DataManager;
  readonly #logsChanges: boolean;
  readonly #tracker = new Tracker();
  #selectors: readonly SelectorRecord[] = [];
  #reads = new Places();
  #held: Selected | undefined;
  #dataVersion = -1;
  #listening: ReturnType<Readers['listen']> | undefined;

  constructor(manager: DataManager, logsChanges = false) {
    this.#manager = manager;
    this.#logsChanges = logsChanges;
  }

  /** Called at every drawing. The selectors run only when they or their parameters are others than before. */
  select(selectors: readonly SelectorRecord[]) {
    const current = selectors.map(({ select, param }) => ({ select, param: untracked(param) }));
    if (!this.#held || !areDeeplyEqual(this.#selectors, current)) {
      this.#selectors = current;
      this.#update();
    }
    return this.#tracker.view(this.#held);
  }

  readonly getVersion = () => this.version;

  readonly listen = (draw: () => void) => {
    // What was written after the drawing and before this has told nobody.
    if (this.#dataVersion !== this.#manager.dataVersion) this.#update();
    this.#listening = this.#manager.readers.listen(this.#reads, () => {
      try {
        if (this.#update()) draw();
      } catch (error) {
        // What one view can't read is news for the others all the same, and no failure of the request.
        this.#manager.logError(error);
      }
    });
    return () => {
      this.#listening?.stop();
      this.#listening = undefined;
    };
  };

  #update() {
    const held = this.#held;
    const next = this.#run();
    const hasChanged = !held || this.#replace(held, next);
    if (held && hasChanged && this.#logsChanges) this.#log(held, next);
    this.#held = hasChanged ? next : this.#tracker.follow(held, next);
    if (hasChanged) this.version++;
    return hasChanged;
  }

  /** Keeps in the next data what the view can't tell from what it holds. */
  #replace(held: Selected, next: Selected) {
    const names = Object.keys(next);
    let hasChanged = names.length !== Object.keys(held).length;
    for (const name of names) {
      if (name in held && !this.#tracker.hasChanged(held[name], next[name])) {
        next[name] = this.#tracker.follow(held[name], next[name]);
      } else {
        hasChanged = true;
      }
    }
    return hasChanged;
  }

  #log(held: Selected, next: Selected) {
    if (process.env.NODE_ENV === 'production') return;
    console.log('Selected data has changed', {
      held,
      heldKind: typeof held,
      next,
      nextKind: typeof next,
      notes: this.#tracker.describe(held),
      areDeeplyEqual: areDeeplyEqual(held, next),
      hasChangedForView: this.#tracker.hasChanged(held, next),
    });
  }

  #run() {
    const selected: Selected = {};
    const store = this.#manager.getStore();
    this.#reads = new Places();
    this.#dataVersion = this.#manager.dataVersion;
    try {
      this.#manager.select(this.#reads, () => {
        for (const { select, param } of this.#selectors) {
          const values: Selected = select({ store, param });
          for (const name in values) selected[name] = getOriginal(values[name]);
        }
      });
    } finally {
      // Also when a selector fails: what it has read so far may mend that.
      this.#listening?.move(this.#reads);
    }
    return selected;
  }
}
