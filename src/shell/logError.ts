import { isOfConnection } from '@/data/manager/errors';
import { uncaughtErrors } from '@/platform/uncaughtErrors';

const DELAY = 500;

const wasHandled = (error: unknown) =>
  typeof error === 'object' && error !== null && 'hasBeenHandled' in error && Boolean(error.hasBeenHandled);

/** Reports an error, unless it was marked as handled or only tells of a bad connection. */
export const logError = (error: unknown) => {
  if (!wasHandled(error) && !isOfConnection(error)) uncaughtErrors.getHandler()(error);
};

/** Brings every error that nobody caught to the system's handler, a moment later. */
export const watchErrors = () => {
  const handle = uncaughtErrors.getHandler();
  uncaughtErrors.setHandler((error, isFatal) => void setTimeout(() => handle(error, isFatal), DELAY));
  uncaughtErrors.onRejection((reason) => {
    if (reason instanceof Error) logError(reason);
  });
};
