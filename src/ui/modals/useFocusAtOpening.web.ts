import { useEffect, useRef } from 'react';

/** Waits until the window has noted what had the focus before, which gets it back in the end. */
export const useFocusAtOpening = <Field extends { focus(): void }>(isOpen: boolean) => {
  const ref = useRef<Field>(null);
  useEffect(() => {
    const field = ref.current;
    if (!isOpen || !field) return;
    field.focus();
    // Browsers start before the text where it can have several lines.
    if (field instanceof HTMLTextAreaElement) field.selectionStart = field.value.length;
  }, [isOpen]);
  return { field: { ref, autoFocus: false }, onShow: undefined };
};
