/** On phones the frame moves the focus into a window and back. */
export const WindowFocus = (_: { isOpen: boolean }) => null;
