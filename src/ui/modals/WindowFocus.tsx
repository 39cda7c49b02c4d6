import { useReturningFocus } from '@/platform/focus';

/** On phones the frame moves the focus into a window and back. */
export const WindowFocus = (_: { isOpen: boolean }) => {
  useReturningFocus();
  return null;
};
