import { useEffect, useRef, useState } from 'react';

const windowOf = (element: unknown) => (element instanceof Element ? element.closest('[aria-modal]') : null);

/**
 * Waits until the window has noted what had the focus before, which gets it back in the end. A window below takes the
 * focus back at once until the new one stands, so above one it waits for that.
 */
export const useFocusAtOpening = <Field extends { focus(): void }>(isOpen: boolean) => {
  const ref = useRef<Field>(null);
  const hasFocused = useRef(false);
  const [stands, setStands] = useState(false);
  if (stands && !isOpen) setStands(false);

  useEffect(() => {
    const field = ref.current;
    hasFocused.current &&= isOpen;
    if (!isOpen || !field || hasFocused.current) return;
    const holder = windowOf(document.activeElement);
    if (holder && holder !== windowOf(field) && !stands) return;
    hasFocused.current = true;
    field.focus();
    // Browsers start before the text where it can have several lines.
    if (field instanceof HTMLTextAreaElement) field.selectionStart = field.value.length;
  }, [isOpen, stands]);
  return { field: { ref, autoFocus: false }, onShow: () => setStands(true) };
};
