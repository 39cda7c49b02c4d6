import { Change, recomputation } from './Change';
import type { Clients } from './clients';
import { DataStore, type StoreDefinitions } from './DataStore';
import type { Writer } from './EntityTable';
import { Fetching, getSeconds, RequestStatuses } from './Fetching';
import { Notifier } from './notifier';
import type { ConnectionRecord, FetcherRecord, ModifierRecord } from './records';
import type { Places } from './tracking';

export interface DataManagerOptions extends StoreDefinitions {
  clients: Clients;
  logError: (error: unknown) => void;
}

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
    this.#write('load', () => this.#store.updateNow());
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
    return this.#count(async () => {
      const isCurrent = this.#untilReset();
      try {
        const param = getParam ? getParam({ store, rawParam }) : rawParam;
        const response = await fetcher.fetch({ clients: this.#clients, param, store }, abortController);
        if (isCurrent()) {
          this.#write('load', () => onSuccess?.({ store, response, param }));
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
    const { isOptimistic, onSuccess, onOptimisticSuccess, onFailure } = modifier;
    const store = this.getStore();
    return this.#count(async () => {
      const isCurrent = this.#untilReset();
      const change = isOptimistic ? new Change() : undefined;
      let response: Response;
      try {
        if (change) this.#write(change, () => onSuccess?.({ store, param }));
        response = await modifier.modify({ clients: this.#clients, param, store }, abortController);
      } catch (error) {
        if (change && isCurrent()) {
          this.#write(recomputation, () => {
            change.answer(false);
            onFailure?.({ store, param });
          });
        }
        throw error;
      }
      if (isCurrent()) {
        this.#write('answer', () => {
          change?.answer(true);
          (change ? onOptimisticSuccess : onSuccess)?.({ store, response, param });
        });
        onDone?.();
      }
      return response;
    });
  }

  openConnection<Message>({ open, onReceive }: ConnectionRecord<Message>) {
    const store = this.getStore();
    open({
      clients: this.#clients,
      onReceive: (message) => this.#write('load', () => onReceive({ store, message })),
      onError: this.logError,
    });
  }

  closeConnection({ close }: ConnectionRecord) {
    close({ clients: this.#clients });
  }

  /** Listeners hear of a callback's writes once, when it has returned. */
  #write(writer: Writer, callback: () => void) {
    try {
      this.#store.writeAs(writer, callback);
    } finally {
      const written = this.#store.takeWrites();
      if (!written.isEmpty) {
        this.dataVersion++;
        this.#data.tell(written);
      }
    }
  }

  async #count<Result>(run: () => Promise<Result>) {
    this.currentRequestsCounter++;
    this.#counter.tell();
    try {
      return await run();
    } finally {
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
