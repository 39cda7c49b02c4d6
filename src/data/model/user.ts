import type * as Server from './server';

/** The store's root: the signed-in user. Nothing is there before the first sign-in. */
export interface User extends Omit<Server.User, 'mySubscriptions' | 'offDays'> {
  loggedOut: boolean;
  fullName: string;
  itemsIds: Server.Id[];
  projectsIds: Server.Id[];
}
export type UserWrite = Partial<User & Server.SignedIn>;
