/** Phones move the focus into a window and back by themselves. */
export const WindowFocus = (_: { isOpen: boolean }) => null;
