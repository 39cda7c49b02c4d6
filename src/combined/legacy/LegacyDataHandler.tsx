import { Component, type ReactNode } from 'react';
import { type RequestStatus, RequestStatuses } from '@/data/manager/Fetching';
import type { ConnectionRecord, FetcherRecord, ModifierRecord, SelectorRecord } from '@/data/manager/records';
import { makeController, type RequestHandlers } from '@/data/manager/requests';
import { type LegacyData, LegacyDataContext } from './LegacyDataProvider';

export interface LegacyHandledData {
  data?: Record<string, unknown>;
  fetching?: Record<string, RequestStatus>;
  modify?: LegacyDataHandler['modify'];
  modifying?: Record<string, boolean>;
  abort?: (key: string) => void;
  requesting?: boolean;
  currentRequestsCounter: number;
}

export interface LegacyDataHandlerProps extends RequestHandlers {
  selectors?: readonly SelectorRecord[];
  fetchers?: Record<string, FetcherRecord>;
  modifiers?: Record<string, ModifierRecord>;
  /** By their `connectionName`. */
  connections?: Record<string, ConnectionRecord>;
  children: (data: LegacyHandledData) => ReactNode;
}

type WithParam = Pick<ConnectionRecord, 'param' | 'hasParamChanged'>;

const hasNewParam = ({ param, hasParamChanged }: WithParam, before: WithParam | undefined) => {
  const previous = before ? before.param : null;
  return hasParamChanged ? hasParamChanged(param, previous) : param !== previous;
};

const mapValues = <From, To>(map: Record<string, From>, change: (value: From, key: string) => To) =>
  Object.fromEntries(Object.entries(map).map(([key, value]) => [key, change(value, key)]));

/** The data handler without the bindings, and the only one that holds live connections. Its state says which modifiers run. */
export class LegacyDataHandler extends Component<LegacyDataHandlerProps, Record<string, boolean>> {
  static contextType = LegacyDataContext;
  state: Record<string, boolean> = {};

  #isShown = false;
  readonly #controllers = new Map<string | undefined, ReturnType<typeof makeController>>();
  readonly #opened = new Map<string, ConnectionRecord>();

  componentDidMount() {
    this.#isShown = true;
    const { fetchers = {}, connections = {} } = this.props;
    for (const fetcher of Object.values(fetchers)) this.#fetch(fetcher);
    for (const connection of Object.values(connections)) this.#open(connection);
  }

  componentDidUpdate(before: LegacyDataHandlerProps) {
    const { fetchers = {}, connections = {} } = this.props;
    for (const fetcher of Object.values(fetchers)) {
      if (hasNewParam(fetcher, before.fetchers?.[fetcher.requestName])) this.#fetch(fetcher);
    }
    for (const name of this.#opened.keys()) if (!connections[name]) this.#close(name);
    for (const connection of Object.values(connections)) {
      if (hasNewParam(connection, before.connections?.[connection.connectionName])) this.#open(connection);
    }
  }

  componentWillUnmount() {
    for (const controller of this.#controllers.values()) controller?.abort();
    for (const name of this.#opened.keys()) this.#close(name);
    this.#isShown = false;
  }

  readonly modify = async (key: string, rawParam?: unknown, onDone?: () => void): Promise<unknown> => {
    const modifier = this.props.modifiers?.[key];
    if (!modifier) throw new Error(`This view has no modifier "${key}"`);
    const store = this.#manager.getStore();
    const param = modifier.getParam ? modifier.getParam({ store, rawParam }) : rawParam;
    const setRunning = (isRunning: boolean) => this.#isShown && this.setState({ [key]: isRunning });
    setRunning(true);
    let response: unknown;
    try {
      response = await this.#manager.modify(modifier, param, this.#holdController(modifier), onDone);
    } catch (error) {
      setRunning(false);
      const kind = modifier.isLoad ? 'load' : 'change';
      this.props.errorHandler?.({ store, error, param, kind, isShown: this.#isShown });
      throw error;
    }
    setRunning(false);
    this.props.successHandler?.({ store, response, param });
    return response;
  };

  readonly abort = (key: string) => {
    for (const record of [this.props.fetchers?.[key], this.props.modifiers?.[key]]) {
      this.#controllers.get(record?.abortControllerName)?.abort();
    }
  };

  render() {
    const { selectors, fetchers, modifiers, children } = this.props;
    const manager = this.#manager;
    const store = manager.getStore();
    const fetching = mapValues(fetchers ?? {}, ({ param }, key) => manager.fetching.getStatus(key, param));
    const modifying = mapValues(modifiers ?? {}, (_, key) => this.state[key] === true);
    const requesting =
      Object.values(fetching).includes(RequestStatuses.PENDING) || Object.values(modifying).includes(true);
    return children({
      ...(selectors && {
        data: Object.assign({}, ...selectors.map(({ select, param }) => select({ store, param }))),
      }),
      ...(fetchers && { fetching }),
      ...(modifiers && { modify: this.modify, modifying }),
      ...((fetchers || modifiers) && { abort: this.abort, requesting }),
      currentRequestsCounter: manager.currentRequestsCounter,
    });
  }

  get #manager() {
    return (this.context as LegacyData).dataManager;
  }

  #holdController(record: FetcherRecord | ModifierRecord) {
    const controller = makeController(record);
    this.#controllers.set(record.abortControllerName, controller);
    return controller;
  }

  async #fetch(fetcher: FetcherRecord) {
    const { param } = fetcher;
    const store = this.#manager.getStore();
    try {
      const response = await this.#manager.fetch(fetcher, this.#holdController(fetcher));
      this.props.successHandler?.({ store, response, param });
    } catch (error) {
      this.props.errorHandler?.({ store, error, param, kind: 'fetch', isShown: this.#isShown });
      (this.context as LegacyData).logError(error);
    }
  }

  #open(connection: ConnectionRecord) {
    this.#close(connection.connectionName);
    this.#opened.set(connection.connectionName, connection);
    this.#manager.openConnection(connection);
  }

  #close(name: string) {
    const connection = this.#opened.get(name);
    this.#opened.delete(name);
    if (connection) this.#manager.closeConnection(connection);
  }
}
