import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { AuthClient } from './AuthClient';

/** A storage whose reads and writes end when the test says so. */
const slowStorage = (stored: string | null) => {
  const waiting: (() => void)[] = [];
  const later = () => new Promise<void>((resolve) => waiting.push(resolve));
  return {
    getItem: () => later().then(() => stored),
    setItem: later,
    removeItem: later,
    finish: () => {
      for (const resolve of waiting.splice(0)) resolve();
    },
  };
};

describe('AuthClient', () => {
  it('gives the token of the last run', async () => {
    const storage = slowStorage('stored');
    const token = new AuthClient(storage).getToken();
    storage.finish();
    expect(await token).toBe('stored');
  });

  it('does not bring an old token back when a read is overtaken', async () => {
    const storage = slowStorage('old');
    const client = new AuthClient(storage);
    const overtaken = client.getToken();
    client.setToken('new');
    storage.finish();
    expect(await overtaken).toBe('new');
    client.removeToken();
    expect(await client.getToken()).toBeNull();
  });

  const locked = () => Promise.reject(new Error('The storage is locked'));
  it.each([
    { storage: 'an empty entry', reads: [async () => ''], token: null },
    { storage: 'a storage that opens late', reads: [locked, locked, async () => 'kept'], token: 'kept' },
    { storage: 'a storage that stays locked', reads: [], token: null },
    { storage: 'a storage that never answers', reads: [() => new Promise<string>(() => {})], token: null },
  ])('finds $token in $storage, and leaves the entry', async ({ reads, token }) => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const removeItem = vi.fn();
    const getItem = () => (reads.shift() ?? locked)();
    const read = new AuthClient({ ...slowStorage(null), getItem, removeItem }).getToken();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await read).toBe(token);
    expect(removeItem).not.toHaveBeenCalled();
  });
});
