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

/** Tells what the user has done since a request was made. */
export interface Visit {
  /** They are on another screen. */
  hasLeft: () => boolean;
  /** They have left, or opened something over the screen. */
  hasMovedOn: () => boolean;
}

/** What a view does with the outcome of its requests, beside the records. */
export interface RequestHandlers {
  /** With it, `onDone` runs only for a user who is still where they have asked. */
  beginVisit?: () => Visit;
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
