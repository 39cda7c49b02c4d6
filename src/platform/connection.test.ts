// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { watchConnection } from './connection.web';

it.each([
  ['http://127.0.0.1:4190', true],
  ['https://api.tidewell.example', false],
])('without a network, the service at %s can be reached: %s', (serviceOrigin, isConnected) => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const listener = vi.fn();
  watchConnection(serviceOrigin, listener)();
  expect(listener.mock.calls).toEqual([[isConnected]]);
});
