import { expect, it } from 'vitest';
import { LocalClient } from './LocalClient';

it('remembers what was written while an older text was still being read', async () => {
  const { promise, resolve } = Promise.withResolvers<string>();
  const client = new LocalClient({
    getItem: () => promise,
    setItem: async () => {},
    removeItem: async () => {},
    clear: async () => {},
  });
  const reading = client.get('filter');
  await client.set('filter', 'new');
  resolve('old');
  await reading;
  expect(client.peek('filter')).toBe('new');
});
