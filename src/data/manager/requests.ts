import { AbortController, AbortControllerSingleton } from './abortControllers';
import type { Store } from './storeTypes';

type Controller = ReturnType<typeof AbortController>;

/** What a view does with the outcome of its requests, beside the records. */
export interface RequestHandlers {
  successHandler?: (outcome: { store: Store; response: any; param: any }) => void;
  errorHandler?: (outcome: { store: Store; error: unknown; param: any }) => void;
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
