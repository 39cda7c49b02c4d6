/*
 * Checks signing in with a password and, where a verified device exists, a one-time code, and then
 * the life of the session tokens. The clock of the service is fixed, so codes can be worked out
 * for moments before it. The last test compares the code function itself with known values.
 */
import { describe, expect, test } from 'vitest';
import { otpCode } from '../otp';
import { createService } from '../service';
import { aUser, emma, PASSWORD, world } from '../testing';

const device = {
  id: 'device',
  name: 'Phone',
  dateJoined: '2026-01-05T09:00:00.000Z',
  lastSession: null,
  isVerified: true,
  secret: 'JBSWY3DPEHPK3PXP',
};
/**
 * Ten seconds into a step of thirty. Thirty seconds back is therefore the step just before, and
 * ninety seconds back is three steps before, which is too old.
 */
const now = new Date('2026-03-02T10:00:10.000Z');
const priya = aUser({ firstName: 'Priya', devices: [device] });
/**
 * The same device without verification: it must not make a code necessary.
 */
const nina = aUser({ firstName: 'Nina', devices: [{ ...device, isVerified: false }] });

const signIn = async (credentials: object) => {
  // A new service for each attempt, so a session or device use from one case cannot affect the
  // next.
  const service = createService({ world: world({ users: [priya, nina], now: () => now }) });
  const post = { method: 'POST', body: JSON.stringify(credentials) };
  const response = await service.fetch('/auth/login/', post);
  return { service, status: response.status, ...(await response.json()) };
};

describe('signing in', () => {
  const withCode = (seconds: number) => ({
    email: priya.email,
    password: PASSWORD,
    otpToken: otpCode(device.secret, new Date(now.getTime() + seconds * 1000)),
  });
  // A wrong password and an unknown address must give the same message. With a wrong password and
  // no code, the password message wins, so the need for a code is told only after the right
  // password.
  test.each([
    ['the right password', 200, undefined, { email: emma.email, password: PASSWORD }],
    ['the address in capitals', 200, undefined, { email: emma.email.toUpperCase(), password: PASSWORD }],
    ['a wrong password', 401, 'Wrong e-mail address or password.', { email: emma.email, password: 'x' }],
    [
      'an unknown address',
      401,
      'Wrong e-mail address or password.',
      { email: 'a@b.example', password: PASSWORD },
    ],
    ['no code for a device', 401, 'OTP_TOKEN_MISSING', { email: priya.email, password: PASSWORD }],
    [
      'a wrong password and no code',
      401,
      'Wrong e-mail address or password.',
      { email: priya.email, password: 'x' },
    ],
    ['the code of now', 200, undefined, withCode(0)],
    ['the code before', 200, undefined, withCode(-30)],
    ['an old code', 401, 'OTP_TOKEN_NOT_VERIFIED', withCode(-90)],
    ['a device that was never verified', 200, undefined, { email: nina.email, password: PASSWORD }],
  ])('with %s', async (_, status, message, credentials) => {
    // The message is compared only in the cases that expect one; toMatchObject ignores the rest of
    // the answer.
    expect(await signIn(credentials)).toMatchObject({ status, ...(message && { message }) });
  });

  test('gives each session a token of its own, and signing out ends that one alone', async () => {
    const { service, result } = await signIn({ email: emma.email, password: PASSWORD });
    const post = { method: 'POST', body: JSON.stringify({ email: emma.email, password: PASSWORD }) };
    // A second session of the same user, opened on the same service so that both tokens exist side
    // by side.
    const other = (await (await service.fetch('/auth/login/', post)).json()).result.key;
    const ask = async (path: string, token: string, method = 'GET') =>
      (await service.fetch(path, { method, headers: { Authorization: `Bearer ${token}` } })).status;
    expect(result.key.length).toBeGreaterThanOrEqual(32);
    expect(await ask('/auth/logout/', result.key, 'POST')).toBe(204);
    expect(await ask('/auth/user/', result.key)).toBe(401);
    // The other token still works, so signing out must remove one token and not all those of the
    // user.
    expect(await ask('/auth/user/', other)).toBe(200);
  });
});

// The published values for the secret "12345678901234567890", cut to six digits.
test.each([
  [59, '287082'],
  [1111111109, '081804'],
  [20000000000, '353130'],
])('the code of second %i', (second, code) => {
  // The secret is passed in base32. Date counts in milliseconds, hence the factor 1000. The last
  // case lies beyond what 32 bits hold in seconds.
  expect(otpCode('GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ', new Date(second * 1000))).toBe(code);
});
