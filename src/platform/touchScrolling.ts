/** Keeps the screen from scrolling under a finger that drags something. On phones the list itself sees to it. */
export const stopTouchScrolling = () => () => {};
