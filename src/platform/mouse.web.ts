import type { ScrollViewInstance } from 'react-native';

/** Up to here a hand that slips still clicks. */
const SLIP = 10;
/** The share of its width by which a page has to be dragged to turn. */
const TURN = 0.15;

export const hasMouse = globalThis.matchMedia?.('(pointer: fine)').matches ?? false;

/**
 * Browsers scroll under a finger, but under a mouse they select texts and carry links away. `onDrop` is told the page
 * to move to.
 */
export const dragPagesByMouse = (
  pages: ScrollViewInstance,
  onBegin: () => void,
  onDrop: (page: number) => void,
) => {
  const element = pages.getScrollableNode() as unknown as HTMLElement;
  const { style } = element;
  let start: { x: number; y: number; offset: number } | undefined;
  let isDragging = false;

  const press = ({ pointerType, button, target, clientX, clientY }: PointerEvent) => {
    const isInField = target instanceof Element && target.matches('input, textarea');
    const mayDrag = pointerType === 'mouse' && button === 0 && !isInField;
    start = mayDrag ? { x: clientX, y: clientY, offset: element.scrollLeft } : undefined;
  };

  const move = ({ pointerId, buttons, clientX, clientY }: PointerEvent) => {
    if (!start || buttons !== 1) return;
    const distance = start.x - clientX;
    if (!isDragging) {
      if (Math.abs(distance) <= Math.max(SLIP, Math.abs(start.y - clientY))) return;
      isDragging = true;
      // The click at the end goes to it as well, and so opens no row.
      element.setPointerCapture(pointerId);
      Object.assign(style, { scrollSnapType: 'none', userSelect: 'none' });
      getSelection()?.removeAllRanges();
      onBegin();
    }
    element.scrollLeft = start.offset + distance;
  };

  // Any earlier, and the pages would jump to their place.
  const snapAtRest = () => {
    const { scrollLeft, clientWidth } = element;
    if (!isDragging && (scrollLeft + 1) % clientWidth < 2) style.scrollSnapType = '';
  };

  const release = () => {
    if (start && isDragging) {
      const { scrollLeft, clientWidth } = element;
      const lead = Math.sign(scrollLeft - start.offset) * (0.5 - TURN);
      isDragging = false;
      style.userSelect = '';
      onDrop(Math.round(scrollLeft / clientWidth + lead));
      snapAtRest();
    }
    start = undefined;
  };

  const listening = new AbortController();
  const { signal } = listening;
  element.addEventListener('pointerdown', press, { signal });
  element.addEventListener('pointermove', move, { signal });
  element.addEventListener('dragstart', (event) => start && event.preventDefault(), { signal });
  element.addEventListener('scroll', snapAtRest, { signal });
  addEventListener('pointerup', release, { signal });
  addEventListener('pointercancel', release, { signal });
  return () => listening.abort();
};
