import type { Clients } from './clients';
import { DataStore, type StoreDefinitions } from './DataStore';
import { Fetching, getSeconds, RequestStatuses } from './Fetching';
import { Notifier } from './notifier';
import type { ConnectionRecord, FetcherRecord, ModifierRecord, Steps } from './records';
import type { Places } from './tracking';
import { recomputation, type Writer } from './Writers';

export interface DataManagerOptions extends StoreDefinitions {
  clients: Clients;
  logError: (error: unknown) => void;
}

/** Most callbacks give nothing that matters. */
const areSteps = (result: unknown): result is Steps => typeof (result as Partial<Steps>)?.next === 'function';

/** Runs the records of views against the service and the store, and tells the views what came of it. */
export class DataManager {
  readonly fetching = new Fetching();
  readonly logError: (error: unknown) => void;
  currentRequestsCounter = 0;
  /** Grows whenever something was written. */
  dataVersion = 0;

  readonly #clients: Clients;
  readonly #store: DataStore;
  #resets = 0;

  readonly #data = new Notifier<[written: Places]>();
  readonly #statuses = new Notifier();
  readonly #counter = new Notifier();
  readonly listenData = this.#data.listen;
  readonly listenFetching = this.#statuses.listen;
  readonly listenCurrentRequestsCounter = this.#counter.listen;

  constructor({ clients, logError, ...definitions }: DataManagerOptions) {
    this.#clients = clients;
    this.logError = logError;
    this.#store = new DataStore(definitions, () => {
      this.#resets++;
      this.fetching.reset();
      this.#statuses.tell();
    });
  }

  getStore() {
    return this.#store.typed;
  }

  /** Runs a selector and notes which parts of the store it reads. */
  select<Result>(reads: Places, run: () => Result) {
    return this.#store.read(reads, run);
  }

  /** Moves the time that selectors read. */
  updateNow() {
    this.#writeNews(() => this.#store.updateNow());
  }

  async fetch<Param, Response>(
    fetcher: FetcherRecord<string, any, Param, Response>,
    abortController?: AbortController,
  ): Promise<Response | undefined> {
    if (this.#isFresh(fetcher)) return undefined;
    const { requestName, param: rawParam, getParam, onSuccess } = fetcher;
    const store = this.getStore();
    const end = this.fetching.start(requestName, rawParam);
    this.#statuses.tell();
    return this.#run(true, async (writer) => {
      const isCurrent = this.#untilReset();
      try {
        const param = getParam ? getParam({ store, rawParam }) : rawParam;
        const response = await fetcher.fetch({ clients: this.#clients, param, store }, abortController);
        if (isCurrent()) {
          const steps = this.#write(writer, () => onSuccess?.({ store, response, param }));
          if (areSteps(steps)) await this.#writeSteps(writer, steps, isCurrent);
          // It emptied the store itself, for the user that it has brought.
          if (!isCurrent()) this.fetching.setStatus(requestName, rawParam, RequestStatuses.SUCCESS);
        }
        end(RequestStatuses.SUCCESS);
        return response;
      } catch (error) {
        end(RequestStatuses.FAILURE);
        throw error;
      } finally {
        this.#statuses.tell();
      }
    });
  }

  /** Takes the parameter as the record's `getParam` gave it. */
  modify<Param, Response>(
    modifier: ModifierRecord<string, any, Param, Response>,
    param: Param,
    abortController?: AbortController,
    onDone?: () => void,
  ): Promise<Response> {
    const { isOptimistic, isLoad = false, onSuccess, onOptimisticSuccess, onFailure } = modifier;
    const store = this.getStore();
    const { writers } = this.#store;
    return this.#run(isLoad, async (writer) => {
      const isCurrent = this.#untilReset();
      let response: Response;
      try {
        if (isOptimistic) this.#write(writer, () => onSuccess?.({ store, param }));
        response = await modifier.modify({ clients: this.#clients, param, store }, abortController);
      } catch (error) {
        if (isOptimistic && isCurrent()) {
          this.#write(recomputation, () => {
            writers.answer(writer, false);
            onFailure?.({ store, param });
          });
        }
        throw error;
      }
      if (isCurrent()) {
        const steps = this.#write(writer, () => {
          if (!isLoad) writers.answer(writer, true);
          return (isOptimistic ? onOptimisticSuccess : onSuccess)?.({ store, response, param });
        });
        if (areSteps(steps)) await this.#writeSteps(writer, steps, isCurrent);
        onDone?.();
      }
      return response;
    });
  }

  openConnection<Message>({ open, onReceive }: ConnectionRecord<Message>) {
    const store = this.getStore();
    open({
      clients: this.#clients,
      onReceive: (message) => this.#writeNews(() => onReceive({ store, message })),
      onError: this.logError,
    });
  }

  closeConnection({ close }: ConnectionRecord) {
    close({ clients: this.#clients });
  }

  /** Listeners hear of a callback's writes once, when it has returned. */
  #write<Result>(writer: Writer, callback: () => Result) {
    try {
      return this.#store.writeAs(writer, callback);
    } finally {
      const written = this.#store.takeWrites();
      if (!written.isEmpty) {
        this.dataVersion++;
        this.#data.tell(written);
      }
    }
  }

  async #writeSteps(writer: Writer, steps: Steps, isCurrent: () => boolean) {
    while (isCurrent() && !this.#write(writer, () => steps.next()).done) {
      await new Promise((resolve) => setTimeout(resolve));
    }
  }

  /** Writes what nobody has asked for. */
  #writeNews(callback: () => void) {
    const writer = this.#store.writers.begin(true);
    this.#write(writer, callback);
    this.#store.writers.end(writer);
  }

  async #run<Result>(isLoad: boolean, run: (writer: Writer) => Promise<Result>) {
    const writer = this.#store.writers.begin(isLoad);
    this.currentRequestsCounter++;
    this.#counter.tell();
    try {
      return await run(writer);
    } finally {
      this.#store.writers.end(writer);
      this.currentRequestsCounter--;
      this.#counter.tell();
    }
  }

  /** What was asked for before a reset belongs to a user who has gone. */
  #untilReset() {
    const resets = this.#resets;
    return () => resets === this.#resets;
  }

  #isFresh({ requestName, param, runtimeCache, cacheTimeout }: FetcherRecord) {
    const lastSuccess = this.fetching.getLastSuccessTime(requestName, param);
    if (lastSuccess < 0) return false;
    return runtimeCache === true || (cacheTimeout !== undefined && getSeconds() - lastSuccess < cacheTimeout);
  }
}
