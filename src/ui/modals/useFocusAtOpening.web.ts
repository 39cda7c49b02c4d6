import { useEffect, useRef } from 'react';

export const useFocusAtOpening = <Field extends { focus(): void }>(isOpen: boolean) => {
  const ref = useRef<Field>(null);
  useEffect(() => {
    const field = ref.current;
    if (!isOpen || !(field instanceof HTMLElement)) return;
    field.focus({ preventScroll: true });
    // Browsers start before the text where it can have several lines.
    if (field instanceof HTMLTextAreaElement) field.selectionStart = field.value.length;
  }, [isOpen]);
  return { field: { ref, autoFocus: false }, onShow: undefined };
};
