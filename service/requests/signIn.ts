/*
 * Signs users in with a password and an optional second factor, and ends sessions. A session is an
 * entry in state.tokens from a random key to a user id, so holding the key is what later requests
 * rely on. Login goes from body to password to second factor, and opens the session last.
 */
import { randomBytes } from 'node:crypto';
import type * as Server from '@/data/model/server';
import { userAnswer } from '../answers/user';
import { userOfAddress } from '../changes/accountMembers';
import { read, text } from '../http/body';
import { malformed, Refusal, refusedCode } from '../http/refusals';
import { API_VERSION, open, signed } from '../http/requests';
import { texts } from '../http/texts';
import { isOtpCode } from '../otp';
import { instant, type State, type User } from '../state';

/** Opens a session. The token is told in this answer and never again. */
export const signedIn = (state: State, user: User): Server.SignedIn => {
  // Thirty random bytes give a key of 40 characters that fits in a header or an address without
  // escaping.
  const key = randomBytes(30).toString('base64url');
  state.tokens.set(key, user.id);
  return { ...userAnswer(state, user), key };
};

const checkSecondFactor = (state: State, user: User, otpToken: string | undefined) => {
  const devices = user.devices.filter((device) => device.isVerified);
  // Devices that were never verified do not count, so a half-finished setup does not lock the user
  // out.
  if (devices.length === 0) return;
  if (otpToken === undefined) throw refusedCode('OTP_TOKEN_MISSING');
  const device = devices.find((candidate) => isOtpCode(candidate.secret, otpToken, state.now()));
  if (!device) throw refusedCode('OTP_TOKEN_NOT_VERIFIED');
  // Reached only after a matching code, so a refused attempt does not count as a use of the
  // device.
  device.lastSession = instant(state);
};

export const signInRequests = [
  open('GET global/version/', () => ({ result: { current: API_VERSION } })),

  open('POST auth/login/', ({ state, body }) => {
    const { email, password, otpToken } = read(body, { email: text, password: text, otpToken: text });
    if (email === undefined || password === undefined) throw malformed('email and password are missing');
    const user = userOfAddress(state, email);
    // For an unknown address the left side is undefined, which cannot equal the password because
    // that was checked above. Both failures thus give one answer.
    if (user?.password !== password) throw new Refusal(401, texts.wrongSignIn);
    checkSecondFactor(state, user, otpToken);
    return { result: signedIn(state, user) };
  }),

  signed('GET auth/user/', ({ state, user }) => ({ result: userAnswer(state, user) })),

  signed('POST auth/logout/', ({ state, token }) => {
    // Other sessions of the same user have keys of their own and go on.
    state.tokens.delete(token);
    return undefined;
  }),
];
