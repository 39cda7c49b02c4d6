/*
 * Covers signing in and out, registration, passwords, e-mail verification and social logins. Calls
 * meant for someone who is not signed in set withToken to false; the others leave that choice to
 * the client. Login, register and patchSocialLogin answer with a SignedIn record, and the Apple
 * call with a token, but nothing is stored here: keeping the result is up to the caller. A social
 * login takes two steps, first the authorization address, then the code.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { pick } from './body';

/**
 * Takes no credentials, so the answer depends on the token that the client sends along.
 */
export const authenticate = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.User>>({ url: path('auth', 'user') });

export interface Credentials {
  email: string;
  password: string;
  otpToken?: string;
}
/**
 * The object is sent whole. An account without a second factor can leave otpToken out.
 */
export const login = (rest: RestClient, credentials: Credentials) =>
  rest.request<Server.Envelope<Server.SignedIn>>({
    url: path('auth', 'login'),
    method: 'POST',
    body: credentials,
    withToken: false,
  });

export const logout = (rest: RestClient) =>
  rest.request<void>({ url: path('auth', 'logout'), method: 'POST' });

export interface Registration {
  firstName: string;
  lastName: string;
  email: string;
  password1: string;
  tosAccept: boolean;
  /** Of the invitation that led here. */
  key?: string;
  captchaToken?: string;
}
/**
 * pick limits the body to these seven names, so anything else on the object at run time, such as a
 * repeated password from a form, is not sent. A name that is missing from this list never reaches
 * the server, even if Registration declares it.
 */
export const register = (rest: RestClient, registration: Registration) =>
  rest.request<Server.Envelope<Server.SignedIn>>({
    url: path('auth', 'registration'),
    method: 'POST',
    body: pick(registration, [
      'firstName',
      'lastName',
      'email',
      'password1',
      'tosAccept',
      'key',
      'captchaToken',
    ]),
    withToken: false,
  });

export const verifyEmail = (rest: RestClient, key: string) =>
  rest.request<void>({
    url: path('auth', 'registration', 'verify-email'),
    method: 'POST',
    body: { key },
    withToken: false,
  });

/**
 * Unlike verifyEmail, this leaves withToken unset, so the client's default applies.
 */
export const sendAccountVerificationEmail = (rest: RestClient, email: string) =>
  rest.request<void>({
    url: path('auth', 'registration', 'send-verification-email'),
    method: 'POST',
    body: { email },
  });

/**
 * First step of a reset. It needs only the address, and resetPassword finishes the job with a uid
 * and a token.
 */
export const sendPasswordResetEmail = (rest: RestClient, email: string, captchaToken?: string) =>
  rest.request<void>({
    url: path('auth', 'password', 'reset'),
    method: 'POST',
    body: { email, captchaToken },
    withToken: false,
  });

/**
 * The uid and token stand in for a session here, which is why the request goes out without the
 * client's token.
 */
export const resetPassword = (
  rest: RestClient,
  { uid, token, password1 }: { uid: string; token: string; password1: string },
) =>
  rest.request<void>({
    url: path('auth', 'password', 'reset', 'confirm'),
    method: 'POST',
    body: { uid, token, password1 },
    withToken: false,
  });

/**
 * For a user who is signed in: the old password goes along and withToken is left at its default.
 * resetPassword is the way without the old one.
 */
export const changePassword = (
  rest: RestClient,
  { oldPassword, password1 }: { oldPassword: string; password1: string },
) =>
  rest.request<Server.Envelope<{ success: string }>>({
    url: path('auth', 'password', 'change'),
    method: 'POST',
    body: { oldPassword, password1 },
  });

/**
 * The key and the address go in the body, so the request works without a session.
 */
export const marketingUnsubscribe = (rest: RestClient, { key, email }: { key: string; email: string }) =>
  rest.request<void>({
    url: path('auth', 'marketing-unsubscribe'),
    method: 'POST',
    body: { key, email },
    withToken: false,
  });

export const addNotificationRegistrationToken = (
  rest: RestClient,
  { key, platform }: { key: string; platform: string },
) => rest.request<void>({ url: path('auth', 'registration-token'), method: 'POST', body: { key, platform } });

export const getSocialLogins = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.SocialLogin[]>>({ url: path('auth', 'connectors'), withToken: false });

/**
 * First step: the chosen login is named as provider in the body, and the answer gives the address
 * where the user authorizes. patchSocialLogin follows with the code.
 */
export const postSocialLogin = (rest: RestClient, { socialLoginId }: { socialLoginId: Server.Id }) =>
  rest.request<Server.Envelope<{ authorizationUrl: string }>>({
    url: path('auth', 'connectors'),
    method: 'POST',
    body: { provider: socialLoginId },
    withToken: false,
  });

export interface SocialAuthorisation {
  socialLoginId: Server.Id;
  code: string;
  tos_accept?: boolean;
  isMobile?: boolean;
}
/**
 * Second step: the id moves into the address, and the code and the optional flags that remain form
 * the body.
 */
export const patchSocialLogin = (
  rest: RestClient,
  { socialLoginId, ...authorisation }: SocialAuthorisation,
) =>
  rest.request<Server.Envelope<Server.SignedIn>>({
    url: path('auth', 'connectors', value(socialLoginId)),
    method: 'PATCH',
    body: authorisation,
    withToken: false,
  });

export interface AppleAuthorisation {
  code: string;
  idToken: string;
  platform: string;
  /** Apple names the user at the first sign-in alone. */
  user?: {
    email?: string | null;
    name?: { firstName?: string | null; lastName?: string | null } | null;
  } | null;
}
/**
 * Unlike the other logins, this sends URL-encoded text, so each value has to be a string and the
 * nested user must be packed as JSON.
 */
export const postAppleSocialLogin = (
  rest: RestClient,
  { code, idToken, platform, user }: AppleAuthorisation,
) => {
  // URLSearchParams escapes the values: a code of "a+b" goes out as code=a%2Bb. Joined by hand,
  // the plus would be read as a space.
  const fields = new URLSearchParams({ code, idToken, platform });
  // With null or undefined the user field is left out altogether, as on later sign-ins.
  if (user) {
    // Missing parts become empty strings, so the JSON has the same shape each time. A null email
    // with only the first name Ann gives {"email":"","name":{"lastName":"","firstName":"Ann"}}.
    const name = { lastName: user.name?.lastName ?? '', firstName: user.name?.firstName ?? '' };
    fields.set('user', JSON.stringify({ email: user.email ?? '', name }));
  }
  // toString gives the encoded text, and isUrlencoded tells the client what kind of body it is.
  return rest.request<Server.Envelope<{ token: string }>>({
    url: path('connectors', 'apple-hooks'),
    method: 'POST',
    body: fields.toString(),
    isUrlencoded: true,
    withToken: false,
  });
};
