import { type AbortController, releaseController } from './abortControllers';
import { areDeeplyEqual } from './areDeeplyEqual';
import type { DataManager } from './DataManager';
import type { FetcherRecord } from './records';
import { makeController, type RequestHandlers } from './requests';

type Controller = ReturnType<typeof AbortController>;

export interface FetchOptions extends RequestHandlers {
  /** Runs a fetcher also when it is first handed over after the first drawing. */
  runsLatecomers?: boolean;
}

/** By content: views build their parameters anew at every drawing, and a request draws the view again. */
const hasNewParam = ({ param, hasParamChanged }: FetcherRecord, previous: unknown) =>
  param && hasParamChanged
    ? hasParamChanged(param, previous)
    : param !== undefined && !areDeeplyEqual(param, previous);

/** The fetches of one view. */
export class FetchRuns {
  readonly #manager: DataManager;
  readonly #controllers = new Map<string, Controller>();
  #params: Map<string, unknown> | undefined;
  #isOpen = false;

  constructor(manager: DataManager) {
    this.#manager = manager;
  }

  /** Gives the operation that closes the view and aborts what it still waits for. */
  open() {
    this.#isOpen = true;
    return () => {
      this.#isOpen = false;
      // A view that opens at the same moment must not share what is about to be aborted.
      for (const controller of this.#controllers.values()) releaseController(controller);
      // In development React closes every new view once and opens it again at once.
      queueMicrotask(() => {
        if (!this.#isOpen) for (const name of this.#controllers.keys()) this.abort(name);
      });
    };
  }

  /** Called after every drawing with the fetchers it was given. */
  follow(fetchers: readonly FetcherRecord[], options: FetchOptions) {
    const before = this.#params;
    this.#params = new Map([...(before ?? []), ...fetchers.map((f) => [f.requestName, f.param] as const)]);
    for (const fetcher of fetchers) {
      const isNew = !before || (options.runsLatecomers && !before.has(fetcher.requestName));
      if (isNew || hasNewParam(fetcher, before?.get(fetcher.requestName))) this.#run(fetcher, options);
    }
  }

  readonly abort = (requestName: string) => this.#controllers.get(requestName)?.abort();

  async #run(fetcher: FetcherRecord, { successHandler, errorHandler }: RequestHandlers) {
    const { requestName, param } = fetcher;
    const store = this.#manager.getStore();
    const controller = makeController(fetcher);
    if (controller) this.#controllers.set(requestName, controller);
    try {
      const response = await this.#manager.fetch(fetcher, controller);
      successHandler?.({ store, response, param });
    } catch (error) {
      errorHandler?.({ store, error, param });
      this.#manager.logError(error);
    }
    if (this.#controllers.get(requestName) === controller) this.#controllers.delete(requestName);
  }
}
