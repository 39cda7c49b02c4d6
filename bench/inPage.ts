// These functions run in the client's page: each stands by itself. Elements are named by an XPath.

/** From a moment of the page, or else from the next tap, to the frame that first shows an element. */
export const timeUntilShown = ({ path, begin }: { path: string; begin?: number }) =>
  new Promise<number>((resolve) => {
    const lookAtFrame = (from: number) =>
      requestAnimationFrame(() => {
        const isThere = document.evaluate(`boolean(${path})`, document).booleanValue;
        if (!isThere) return lookAtFrame(from);
        // Messages are handed out after the frame is drawn.
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => resolve(performance.now() - from);
        port2.postMessage(null);
      });
    if (begin !== undefined) return lookAtFrame(begin);
    const start = ({ timeStamp }: Event) => lookAtFrame(timeStamp);
    addEventListener('touchend', start, { capture: true, once: true });
  });

/** How long the browser takes for a frame with all that is on the screen now, given as finished HTML. */
export const timeOfPlainDrawing = () =>
  new Promise<number>((resolve) => {
    const html = document.querySelector('#root')!.innerHTML;
    const copy = document.createElement('div');
    copy.style.cssText = 'position: fixed; inset: 0; display: flex; background: white';
    requestAnimationFrame(() => {
      const begin = performance.now();
      copy.innerHTML = html;
      document.body.append(copy);
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => {
          copy.remove();
          resolve(performance.now() - begin);
        };
        port2.postMessage(null);
      });
    });
  });

/** Counts the rows that are drawn and those of them that are seen: the most of any frame until the end. */
export const countRows = () => {
  const most = { drawn: 0, seen: 0 };
  let isCounting = true;
  const isSeen = (row: Element) => {
    const { left, right, top, bottom } = row.getBoundingClientRect();
    return left >= 0 && right <= innerWidth && bottom > 0 && top < innerHeight;
  };
  const count = () => {
    const rows = [...document.querySelectorAll('[role=checkbox]')];
    most.drawn = Math.max(most.drawn, rows.length);
    most.seen = Math.max(most.seen, rows.filter(isSeen).length);
    if (isCounting) requestAnimationFrame(count);
  };
  count();
  return () => {
    isCounting = false;
    return most;
  };
};

/** Leaves a list without an app, which puts in a copy of a finished row wherever one comes into sight. */
export function scrollPlainly(model: HTMLElement) {
  model.style.transform = 'none';
  const height = model.offsetHeight;
  const [list, rows] = [document.createElement('div'), document.createElement('div')];
  list.style = 'position: fixed; inset: 0; overflow: auto';
  rows.style = 'position: relative; height: 1000000px';
  let next = 0;
  list.onscroll = () => {
    for (
      next = Math.max(next, list.scrollTop - height);
      next < list.scrollTop + innerHeight;
      next += height
    ) {
      rows.appendChild(model.cloneNode(true) as HTMLElement).style.top = `${next}px`;
      if (rows.childElementCount > innerHeight / height + 2) rows.firstElementChild!.remove();
    }
  };
  list.append(rows);
  document.body.replaceChildren(list);
  list.dispatchEvent(new Event('scroll'));
}
