type Handler = (error: unknown, isFatal?: boolean) => void;

// Browsers report what is thrown by themselves; this is for errors that are handed over.
let handler: Handler = (error) => console.error(error);

export const uncaughtErrors = {
  getHandler: () => handler,
  setHandler: (next: Handler) => {
    handler = next;
  },
  onRejection(listener: (reason: unknown) => void) {
    globalThis.addEventListener?.('unhandledrejection', (event) => {
      event.preventDefault();
      listener(event.reason);
    });
  },
};
