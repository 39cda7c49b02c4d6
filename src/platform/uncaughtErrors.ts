type Handler = (error: unknown, isFatal?: boolean) => void;

interface Tracking {
  allRejections: boolean;
  onUnhandled: (id: number, reason: unknown) => void;
}
declare const HermesInternal: { enablePromiseRejectionTracker?: (options: Tracking) => void } | undefined;

/** Where errors end that nobody caught. */
export const uncaughtErrors = {
  getHandler: (): Handler => ErrorUtils.getGlobalHandler(),
  setHandler: (handler: Handler) => ErrorUtils.setGlobalHandler(handler),
  /** Failed promises that nobody handled. */
  onRejection(listener: (reason: unknown) => void) {
    HermesInternal?.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_id, reason) => listener(reason),
    });
  },
};
