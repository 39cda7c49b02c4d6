const listeners: (() => boolean)[] = [];

// On the way up, and at the very top: an open window takes the key before.
globalThis.addEventListener?.('keyup', ({ key, target }) => {
  if (key !== 'Escape') return;
  // As the first press on a phone only puts the keyboard away.
  if (target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) target.blur();
  else [...listeners].reverse().some((listener) => listener());
});

/** Escape stands in for the button: the browser's own leaves the page. */
export const onBackPress = (listener: () => boolean) => {
  listeners.push(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
};
