import { AbortController, AbortControllerSingleton } from './abortControllers';
import type { Store } from './storeTypes';

type Controller = ReturnType<typeof AbortController>;

export interface FailedRequest {
  store: Store;
  error: unknown;
  param: any;
  /** A view fetches by itself, loads on demand, or changes something. */
  kind: 'fetch' | 'load' | 'change';
  /** Whether the view that asked is still there, and still shows what it asked about. */
  isShown: boolean;
}

/** What a view does with the outcome of its requests, beside the records. */
export interface RequestHandlers {
  successHandler?: (outcome: { store: Store; response: any; param: any }) => void;
  errorHandler?: (outcome: FailedRequest) => void;
}

/** The controller that a record asks for, if it names one. */
export const makeController = ({
  abortControllerName,
  singleRequest,
}: {
  abortControllerName?: string;
  singleRequest?: boolean;
}): Controller | undefined =>
  abortControllerName === undefined
    ? undefined
    : (singleRequest ? AbortControllerSingleton : AbortController)(abortControllerName);
