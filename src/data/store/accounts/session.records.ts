import * as authenticationApi from '@/data/api/authentication';
import { reasonOf } from '@/data/manager/errors';
import { storageKeys } from '@/data/manager/LocalClient';
import { modifier, type RequestContext } from '@/data/manager/records';
import { forgetToken, handOverToken } from './sessionToken';
import { setPrimaryAddressVerified, signIn, signOut } from './user';

export const autoAuthenticate = modifier({
  requestName: 'autoAuthenticate',
  modify: async ({ clients: { authClient, restClient, websocketClient } }: RequestContext<void>) => {
    const token = await authClient.getToken();
    if (!token) return undefined;
    restClient.setToken(token);
    websocketClient?.setToken(token);
    const { result } = await authenticationApi.authenticate(restClient);
    return { ...result, key: token };
  },
  onSuccess: ({ store, response }) => {
    if (response) signIn(store, response);
  },
});

export const login = modifier({
  requestName: 'login',
  modify: async ({ clients, param }: RequestContext<authenticationApi.Credentials>) =>
    handOverToken(clients, await authenticationApi.login(clients.restClient, param)),
  onSuccess: ({ store, response }) => {
    if (response) signIn(store, response);
  },
});

export const register = modifier({
  requestName: 'register',
  modify: async ({ clients, param }: RequestContext<authenticationApi.Registration>) =>
    handOverToken(clients, await authenticationApi.register(clients.restClient, param)),
  onSuccess: ({ store, response }) => {
    if (response) signIn(store, response);
  },
});

/** A void token has nothing left to end. */
const unlessRefused = (error: unknown) => {
  if (reasonOf(error) !== 'unauthorized') throw error;
};

export const logout = modifier({
  requestName: 'logout',
  waitsForChanges: true,
  modify: async ({ clients, store }: RequestContext<{ withRedirect?: boolean } | undefined>) => {
    const { id, sessionId } = store.root.getEntity();
    await authenticationApi.logout(clients.restClient).catch(unlessRefused);
    // A second tap is answered late: by then somebody else may have signed in.
    if (store.root.getEntity().sessionId !== sessionId) return;
    forgetToken(clients);
    // Only here: whoever loses a session without wanting to finds them again.
    clients.localClient.remove(`${storageKeys.UNSENT_COMMENTS}_${id}`).catch(() => {});
  },
  onSuccess: ({ store, param }) => signOut(store, param?.withRedirect ? {} : { loggedOut: true }),
});

/** Signs out without the service. `hasEnded` says that the service has refused the token. */
export const clearSession = modifier({
  requestName: 'clearSession',
  isIndependent: true,
  modify: async ({ clients }: RequestContext<{ hasEnded?: boolean } | undefined>) => forgetToken(clients),
  // At the start nobody is known yet, and the place that a link has opened is kept for whoever signs in.
  onSuccess: ({ store, param }) =>
    signOut(store, param?.hasEnded ? { loggedOut: !!store.root.getEntity().id, sessionEnded: true } : {}),
});

/** Is refused where the session no longer holds. */
export const checkSession = modifier({
  requestName: 'checkSession',
  isIndependent: true,
  modify: ({ clients }: RequestContext<void>) => authenticationApi.authenticate(clients.restClient),
});

export const changePassword = modifier({
  requestName: 'changePassword',
  modify: ({ clients, param }: RequestContext<{ oldPassword: string; password1: string }>) =>
    authenticationApi.changePassword(clients.restClient, param),
});

export const sendPasswordResetEmail = modifier({
  requestName: 'sendPasswordResetEmail',
  modify: ({ clients, param }: RequestContext<{ email: string; captchaToken?: string }>) =>
    authenticationApi.sendPasswordResetEmail(clients.restClient, param.email, param.captchaToken),
});

export const resetPassword = modifier({
  requestName: 'resetPassword',
  modify: ({ clients, param }: RequestContext<{ uid: string; token: string; password1: string }>) =>
    authenticationApi.resetPassword(clients.restClient, param),
});

export const verifyEmail = modifier({
  requestName: 'verifyEmail',
  modify: ({ clients, param }: RequestContext<{ key: string }>) =>
    authenticationApi.verifyEmail(clients.restClient, param.key),
  onSuccess: ({ store }) => setPrimaryAddressVerified(store),
});

export const sendVerificationEmail = modifier({
  requestName: 'sendVerificationEmail',
  modify: ({ clients, param }: RequestContext<{ email: string }>) =>
    authenticationApi.sendAccountVerificationEmail(clients.restClient, param.email),
});

export const marketingUnsubscribe = modifier({
  requestName: 'marketingUnsubscribe',
  modify: ({ clients, param }: RequestContext<{ key: string; email: string }>) =>
    authenticationApi.marketingUnsubscribe(clients.restClient, param),
});

/** Tells the service where to push this user's buzzes. */
export const addNotificationRegistrationToken = modifier({
  requestName: 'addNotificationRegistrationToken',
  modify: ({ clients, param }: RequestContext<{ key: string; platform: string }>) =>
    authenticationApi.addNotificationRegistrationToken(clients.restClient, param),
});
