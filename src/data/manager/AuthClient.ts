import { secureStorage } from '@/platform/secureStorage';
import type { TextStorage } from '@/platform/storage';
import { atMost } from './patience';

const TOKEN_ENTRY = 'token';
const READ_ATTEMPTS = 5;
/** In milliseconds. */
const READ_PAUSE = 750;
const LONGEST_READ = 8000;

/** Keeps the session token between runs of the app. */
export class AuthClient {
  readonly #storage: TextStorage;
  #token: string | null = null;
  /** From the first sign-in or sign-out on, the storage knows nothing that is newer than the held token. */
  #isSettled = false;
  #lastWrite: Promise<unknown> = Promise.resolve();

  constructor(storage: TextStorage = secureStorage) {
    this.#storage = storage;
  }

  async getToken() {
    if (this.#token === null && !this.#isSettled) {
      const stored = await atMost(LONGEST_READ, this.#read());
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

  /**
   * A phone that has just been unlocked can't read its entries yet, and a restored one may have lost their keys: the
   * user then signs in again. The entry stays, as the next start may be able to read it.
   */
  async #read(attempt = 1): Promise<string | null> {
    try {
      return await this.#storage.getItem(TOKEN_ENTRY);
    } catch {
      if (attempt === READ_ATTEMPTS) return null;
      await new Promise((resolve) => setTimeout(resolve, READ_PAUSE));
      return this.#read(attempt + 1);
    }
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
