import { secureStorage } from '@/platform/secureStorage';
import type { TextStorage } from '@/platform/storage';

const TOKEN_ENTRY = 'token';

/** Keeps the session token between runs of the app. */
export class AuthClient {
  readonly #storage: TextStorage;
  #token: string | null = null;
  /** From the first sign-in or sign-out on, the storage knows nothing that is newer than the held token. */
  #isSettled = false;
  #lastWrite: Promise<unknown> = Promise.resolve();

  constructor(storage = secureStorage) {
    this.#storage = storage;
  }

  async getToken() {
    if (this.#token === null && !this.#isSettled) {
      // The keys of an entry can be lost when a phone is restored: the user then signs in again.
      const stored = await this.#storage.getItem(TOKEN_ENTRY).catch(() => null);
      if (stored && !this.#isSettled) this.#token = stored;
    }
    return this.#token;
  }

  async setToken(token: string) {
    this.#hold(token);
    await this.#write(() => this.#storage.setItem(TOKEN_ENTRY, token));
  }

  async removeToken() {
    this.#hold(null);
    await this.#write(() => this.#storage.removeItem(TOKEN_ENTRY));
  }

  /** One after the other: a storage may finish the later of two writes first. */
  #write(step: () => Promise<void>) {
    const written = this.#lastWrite.then(step, step);
    this.#lastWrite = written;
    return written;
  }

  #hold(token: string | null) {
    this.#token = token;
    this.#isSettled = true;
  }
}
