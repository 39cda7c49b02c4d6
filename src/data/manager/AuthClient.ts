import { secureStorage } from '@/platform/secureStorage';
import type { TextStorage } from '@/platform/storage';

const TOKEN_ENTRY = 'token';

/** Keeps the session token between runs of the app. */
export class AuthClient {
  readonly #storage: TextStorage;
  #token: string | null = null;
  /** From the first sign-in or sign-out on, the storage knows nothing that is newer than the held token. */
  #isSettled = false;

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
    await this.#storage.setItem(TOKEN_ENTRY, token);
  }

  async removeToken() {
    this.#hold(null);
    await this.#storage.removeItem(TOKEN_ENTRY);
  }

  #hold(token: string | null) {
    this.#token = token;
    this.#isSettled = true;
  }
}
