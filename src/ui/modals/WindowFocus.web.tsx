import { useId, useLayoutEffect, useRef } from 'react';

const quietly = { preventScroll: true };
const openLayers: HTMLElement[] = [];

const stack = () => {
  for (const [index, layer] of openLayers.entries()) {
    layer.inert = index < openLayers.length - 1;
    Object.assign(layer.style, { position: 'relative', zIndex: String(index + 1), outline: 'none' });
  }
};

/**
 * Stands first in a window, and hands the focus over as that opens or closes. Left alone, `Modal` holds it until it
 * has faded, then takes it from wherever the user has gone meanwhile, and scrolls the page under their finger.
 */
export const WindowFocus = ({ isOpen }: { isOpen: boolean }) => {
  const mark = useRef<HTMLElement>(null);
  const id = useId();
  useLayoutEffect(() => {
    const layer = mark.current?.closest<HTMLElement>('body > *');
    if (!isOpen || !layer) return;
    const opener = document.activeElement as HTMLElement | null;
    // What opens a window may be gone when that closes, as an entry of the speed dial is.
    const place = opener?.parentElement?.closest<HTMLElement>('[tabindex]');
    // A field whose list is open has to say where that is.
    const field = document.querySelector('[role="combobox"][aria-expanded="true"]:not([aria-controls])');
    layer.id = id;
    field?.setAttribute('aria-controls', id);
    openLayers.push(layer);
    stack();
    layer.tabIndex = -1;
    layer.focus(quietly);
    return () => {
      field?.removeAttribute('aria-controls');
      openLayers.splice(openLayers.indexOf(layer), 1);
      stack();
      const { activeElement, body } = document;
      const hadFocus = activeElement === body || layer.contains(activeElement);
      layer.inert = true;
      if (hadFocus) (opener?.isConnected ? opener : place)?.focus(quietly);
    };
  }, [isOpen, id]);
  return <span ref={mark} hidden />;
};
