const prevent = (event: Event) => event.preventDefault();

/** Keeps the page from scrolling under a finger that drags something, until the returned function is called. */
export const stopTouchScrolling = () => {
  document.addEventListener('touchmove', prevent, { passive: false });
  return () => document.removeEventListener('touchmove', prevent);
};
