import { describe, expect, it } from 'vitest';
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

  it('takes an empty or unreadable entry for no token', async () => {
    const unreadable = { ...slowStorage(null), getItem: () => Promise.reject(new Error('Key lost')) };
    expect(await new AuthClient(unreadable).getToken()).toBeNull();
    expect(await new AuthClient({ ...unreadable, getItem: async () => '' }).getToken()).toBeNull();
  });
});
