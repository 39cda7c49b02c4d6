import { afterEach, expect, it, vi } from 'vitest';
import { RequestError } from '@/data/manager/errors';
import { uncaughtErrors } from '@/platform/uncaughtErrors';
import { logError, watchErrors } from './logError';

afterEach(() => vi.useRealTimers());

it('brings errors to the system half a second later, but none that was handled', () => {
  vi.useFakeTimers();
  const system = vi.fn();
  uncaughtErrors.setHandler(system);
  let reject: (reason: unknown) => void = () => {};
  vi.spyOn(uncaughtErrors, 'onRejection').mockImplementation((listener) => {
    reject = listener;
  });
  watchErrors();

  const handled = new RequestError('The service is away', { status: 503 });
  handled.handled();
  const error = new Error('Oops');
  for (const reason of [handled, 'a text', error]) reject(reason);
  logError(handled);
  uncaughtErrors.getHandler()(error, true);

  vi.advanceTimersByTime(499);
  expect(system).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(system.mock.calls).toEqual([
    [error, undefined],
    [error, true],
  ]);
});
