import type { Store } from '@/data/manager/storeTypes';
import type { Preferences, User } from '@/data/model';
import type * as Server from '@/data/model/server';
import { setSubscriptions } from './accounts';
import { getUserId } from './currentUser';
import { takePersonalCalendar } from './personalCalendar';

type UserAnswer = Partial<Server.SignedIn & Pick<User, 'loggedOut' | 'isSocialLogin'>>;

export const withFullUiLanguage = (preferences: Server.Preferences): Preferences => ({
  ...preferences,
  fullUiLanguage: `${preferences.uiLanguage}-${preferences.uiDateFormat}`,
});

export function setUser(store: Store, { preferences, ...user }: UserAnswer) {
  if (user.accountId) store.collections.get('accounts').setEntity({ id: user.accountId });
  store.root.setEntity({
    ...user,
    ...(preferences && { preferences: withFullUiLanguage(preferences) }),
    ...takePersonalCalendar(store, user),
  });
  setSubscriptions(store, user.mySubscriptions);
}

/** Begins a session. One that was never ended leaves nothing to the next user. */
export function signIn(store: Store, user: UserAnswer & Pick<Server.SignedIn, 'id' | 'key'>) {
  const previousId = getUserId(store);
  if (previousId && previousId !== user.id) signOut(store, {});
  const { sessionEnded, accountDeleted } = store.root.getEntity();
  if (sessionEnded || accountDeleted) store.root.setEntity({ sessionEnded: false, accountDeleted: false });
  setUser(store, { ...user, loggedOut: false });
}

/**
 * Ends a session, whatever the cause. With `loggedOut` the next one begins on the first screen, not where this one
 * left.
 */
export function signOut(
  store: Store,
  marks: Partial<Pick<User, 'loggedOut' | 'sessionEnded' | 'accountDeleted'>> = { loggedOut: true },
) {
  store.reset();
  if (Object.keys(marks).length > 0) store.root.setEntity(marks);
}

export function setPrimaryAddressVerified(store: Store) {
  const addresses = store.root.getEntity().emailAddresses;
  const primary = getUserPrimaryEmailAddress({ emailAddresses: addresses });
  if (!addresses || !primary) return;
  store.root.setEntity({
    emailAddresses: [...addresses.filter((address) => address !== primary), { ...primary, verified: true }],
  });
}

export const getUserPrimaryEmailAddress = (user: Partial<Pick<User, 'emailAddresses'>>) =>
  user.emailAddresses?.find((address) => address.primary);
