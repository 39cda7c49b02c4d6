// No provider can be reached from here, so the service plays them: a page asks who the user is and gives a code.
import { randomBytes } from 'node:crypto';
import type * as Server from '@/data/model/server';
import { primaryEmail } from '../answers/user';
import { needed, read, text } from '../http/body';
import { escapeHtml, providerPage } from '../http/html';
import { forbidden, found, wrong } from '../http/refusals';
import { type Ask, open } from '../http/requests';
import { texts } from '../http/texts';
import { signedIn } from './signIn';

const socialLogins: Server.SocialLogin[] = [
  { id: 'google', name: 'google', urlParam: 'social-google' },
  { id: 'outlook', name: 'outlook', urlParam: 'social-microsoft' },
  { id: 'apple', name: 'apple', urlParam: 'social-apple' },
];

const LOOPBACK_ORIGIN = /^http:\/\/(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/;

/**
 * Exchanges a code for a session. The code must be known, come from the same provider and belong
 * to an existing user; each failure gives the same refusal.
 */
const spendCode = ({ state, body }: Ask, provider: string) => {
  const code = needed(read(body, { code: text }).code, 'code');
  const given = state.signInCodes.get(code);
  const user = given?.provider === provider && state.users.get(given.user);
  if (!user) throw wrong(texts.unknownCode);
  // Deleted after the checks, so a code works once, yet an attempt with the wrong provider does
  // not use it up.
  state.signInCodes.delete(code);
  return signedIn(state, user);
};

export const socialSignInRequests = [
  open('GET auth/connectors/', () => ({ result: socialLogins })),

  open('PATCH auth/connectors/:provider/', (ask) => ({ result: spendCode(ask, ask.path.provider) })),

  open('POST connectors/apple-hooks/', (ask) => ({ result: { token: spendCode(ask, 'apple').key } })),

  open('GET sign-in/:provider/', (ask) => {
    const { state, path, query } = ask;
    const { name } = found(socialLogins.find((socialLogin) => socialLogin.name === path.provider));
    // The caller's state parameter is renamed because state already means the data of the service
    // here.
    const { origin = '', state: mark = '' } = query;
    // It lets anybody in as anybody. A foreign site can reach this machine too: by a script, or under a name of its own.
    const involved = [origin, ask.origin, ask.pageOrigin ?? origin];
    // The three origins are the one named in the address, that of the asking script and that of
    // the page itself; one that is not loopback is enough for a refusal.
    if (!ask.isLocal || !involved.every((one) => LOOPBACK_ORIGIN.test(one))) throw forbidden();

    // The first visit has no user and gets a list of links. Each link leads back to this same path
    // with a user added, and that second visit makes the code.
    if (query.user === undefined) {
      const choices = [...state.users.values()].map((user) => {
        const address = escapeHtml(`?${new URLSearchParams({ origin, state: mark, user: user.id })}`);
        return `<p><a href="${address}">${escapeHtml(primaryEmail(user).email)}</a></p>`;
      });
      return providerPage(name, `<p>Sign in as</p>${choices.join('')}`);
    }

    const code = randomBytes(16).toString('base64url');
    // The user is looked up before the entry is stored, so an unknown user leaves no code behind.
    state.signInCodes.set(code, { provider: name, user: found(state.users.get(query.user)).id });
    // The script reads state and origin from its own address, so they are not written into the
    // page. The browser delivers the message only if the opener has that origin.
    return providerPage(
      name,
      `<script>
const asked = new URLSearchParams(location.search);
opener.postMessage({ code: '${code}', state: asked.get('state') }, asked.get('origin'));
</script>`,
    );
  }),
];
