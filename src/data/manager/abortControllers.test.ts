import { expect, it } from 'vitest';
import { AbortController, AbortControllerSingleton } from './abortControllers';

it('shares a controller until it is aborted', () => {
  const controller = AbortController('shared');
  expect(AbortController('shared')).toBe(controller);
  controller.abort();
  expect(AbortController('shared').signal.aborted).toBe(false);
});

it('aborts the request before a single one, and no shared one of that name', () => {
  const shared = AbortController('single');
  const first = AbortControllerSingleton('single');
  const second = AbortControllerSingleton('single');
  expect([first, second, shared].map(({ signal }) => signal.aborted)).toEqual([true, false, false]);
});
