import { MEMBERS_INPUTS_LENGTHS } from '@/data/model/members';
import { primaryEmail } from '../answers/user';
import { checkEmail, tie, userOfAddress } from '../changes/accountMembers';
import { addExamples } from '../changes/examples';
import { checkPassword } from '../changes/passwords';
import { closeSessions } from '../changes/users';
import { flag, name, needed, read, text } from '../http/body';
import { Refusal, wrong } from '../http/refusals';
import { open, signed } from '../http/requests';
import { texts } from '../http/texts';
import { sendLink, spendKey } from '../mails';
import { addUser } from '../make';
import type { State, User } from '../state';
import { signedIn } from './signIn';

const { MEMBER_FIRSTNAME_INPUT_LENGTH, MEMBER_LASTNAME_INPUT_LENGTH } = MEMBERS_INPUTS_LENGTHS;

/** The new user is the person whom somebody has invited. The invitation still waits for an answer. */
const acceptKey = (state: State, user: User, key: string) => {
  const mail = spendKey(state, 'invitation', key);
  const invitation = [...state.memberships.values()].find(
    ({ fromUser, invited }) => fromUser === mail?.user && state.members.get(invited)?.email === mail.email,
  );
  if (invitation) tie(state, state.members.get(invitation.invited)!, user);
};

export const registrationRequests = [
  open('POST auth/registration/', (ask) => {
    const { state, body, language } = ask;
    const fields = read(body, {
      firstName: name(MEMBER_FIRSTNAME_INPUT_LENGTH),
      lastName: name(MEMBER_LASTNAME_INPUT_LENGTH),
      email: text,
      password1: text,
      tosAccept: flag,
      key: text,
    });
    const email = needed(fields.email, 'email');
    const password = needed(fields.password1, 'password1');
    const firstName = needed(fields.firstName, 'firstName');
    const lastName = needed(fields.lastName, 'lastName');
    checkEmail(email);
    checkPassword(password);
    if (!fields.tosAccept) throw wrong(texts.termsNotAccepted);
    if (userOfAddress(state, email)) throw new Refusal(418, texts.hasAccount);

    const user = addUser(state, { firstName, lastName, email, password, verified: false, showSurvey: true });
    if (language === 'fr') Object.assign(user.preferences, { uiLanguage: 'fr', uiDateFormat: 'FR' });
    addExamples(state, user, language);
    if (fields.key !== undefined) acceptKey(state, user, fields.key);
    sendLink(ask, { kind: 'verifyEmail', user: user.id, email });
    return { result: signedIn(state, user) };
  }),

  open('POST auth/registration/verify-email/', ({ state, body }) => {
    const mail = spendKey(state, 'verifyEmail', needed(read(body, { key: text }).key, 'key'));
    const address = state.users
      .get(mail?.user ?? '')
      ?.emailAddresses.find(({ email }) => email === mail?.email);
    if (!address) throw wrong(texts.usedKey);
    address.verified = true;
    return undefined;
  }),

  signed('POST auth/registration/send-verification-email/', (ask) => {
    const email = needed(read(ask.body, { email: text }).email, 'email');
    if (!ask.user.emailAddresses.some((address) => address.email === email)) throw wrong(texts.foreignEmail);
    sendLink(ask, { kind: 'verifyEmail', user: ask.user.id, email });
    return undefined;
  }),

  open('POST auth/password/reset/', (ask) => {
    const email = needed(read(ask.body, { email: text }).email, 'email');
    checkEmail(email);
    const user = userOfAddress(ask.state, email);
    if (user) sendLink(ask, { kind: 'resetPassword', user: user.id, email: primaryEmail(user).email });
    return undefined;
  }),

  open('POST auth/password/reset/confirm/', ({ state, body }) => {
    const { uid, token, password1 } = read(body, { uid: text, token: text, password1: text });
    const password = needed(password1, 'password1');
    checkPassword(password);
    const user = state.users.get(needed(uid, 'uid'));
    const key = needed(token, 'token');
    if (!user || state.keys.get(key)?.user !== user.id || !spendKey(state, 'resetPassword', key)) {
      throw wrong(texts.usedKey);
    }
    user.password = password;
    closeSessions(state, user);
    return undefined;
  }),

  signed('POST auth/password/change/', ({ state, user, token, body, language }) => {
    const { oldPassword, password1 } = read(body, { oldPassword: text, password1: text });
    const password = needed(password1, 'password1');
    if (needed(oldPassword, 'oldPassword') !== user.password) throw wrong(texts.wrongPassword);
    checkPassword(password);
    if (password === user.password) throw wrong(texts.samePassword);
    user.password = password;
    closeSessions(state, user, token);
    return { result: { success: texts.changedPassword[language] } };
  }),
];
