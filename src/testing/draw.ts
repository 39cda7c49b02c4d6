import { act, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { onTestFinished } from 'vitest';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/** Draws a view until the end of the test. Modals are drawn beside it, so everything is looked up in the page. */
export const draw = async (view: ReactNode) => {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  const redraw = (next: ReactNode) => act(async () => root.render(next));
  onTestFinished(async () => {
    await act(async () => root.unmount());
    place.remove();
  });
  await redraw(view);
  return { redraw };
};

const nameOf = (element: Element) =>
  element.getAttribute('aria-label') ??
  element.getAttribute('placeholder') ??
  [...element.childNodes]
    .map((node): string => {
      if (!(node instanceof Element)) return node.textContent ?? '';
      return node.getAttribute('aria-hidden') === 'true' ? '' : nameOf(node);
    })
    .join('');

const selectors: Record<string, string> = { textbox: 'input, textarea', heading: 'h1, h2, h3' };

/** All elements of a role, as assistive technology lists them: by name. */
export const allByRole = (role: string) =>
  [
    ...document.querySelectorAll<HTMLElement>(
      `[role="${role}"]${selectors[role] ? `, ${selectors[role]}` : ''}`,
    ),
  ]
    .filter((element) => !element.closest('[aria-hidden="true"]'))
    .map((element) => ({ name: nameOf(element), element }));

export const namesByRole = (role: string) => allByRole(role).map(({ name }) => name);

/** The one element of this role and name. */
export const byRole = (role: string, name: string) => {
  const found = allByRole(role).filter((candidate) => candidate.name === name);
  if (found.length !== 1) {
    throw new Error(`${found.length} of ${role} "${name}" among: ${namesByRole(role).join(', ') || 'none'}`);
  }
  return found[0]!.element;
};

export const press = (element: HTMLElement) => act(async () => element.click());

export const pressKey = (element: HTMLElement, key: string) =>
  act(async () => {
    for (const type of ['keydown', 'keyup']) {
      element.dispatchEvent(new KeyboardEvent(type, { key, bubbles: true, cancelable: true }));
    }
  });

/** Replaces the text of a field, as a user who selects it all and types. */
export const type = (element: HTMLElement, text: string) =>
  act(async () => {
    const { set } = Object.getOwnPropertyDescriptor(Object.getPrototypeOf(element), 'value')!;
    set!.call(element, text);
    element.dispatchEvent(new Event('input', { bubbles: true }));
  });
