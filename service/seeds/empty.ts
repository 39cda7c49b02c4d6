import type { Seed } from './seed';
import { addUsers } from './users';

/** Everybody can sign in and finds nothing. */
export const empty: Seed = (state, settings) => {
  addUsers(state, settings);
};
