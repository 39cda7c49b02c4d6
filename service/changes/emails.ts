import type * as Server from '@/data/model/server';
import type { Ask } from '../http/requests';
import { sendLink } from '../mails';
import { newId, type User } from '../state';
import { checkEmail } from './accountMembers';

type Kind = 'emailPro' | 'emailPerso';

/** The address that buzzes of one kind go to, a new one after a mail; an empty text leaves them to the primary one. */
export const setBuzzEmail = (ask: Ask, user: User, kind: Kind, email: string) => {
  const { preferences } = user;
  preferences[kind] = email === '' ? null : addressOf(ask, user, email);
  user.emailAddresses = user.emailAddresses.filter(
    ({ id, primary }) => primary || id === preferences.emailPro || id === preferences.emailPerso,
  );
};

const addressOf = (ask: Ask, user: User, email: string): Server.Id => {
  const known = user.emailAddresses.find((address) => address.email.toLowerCase() === email.toLowerCase());
  if (known) return known.id;
  const id = newId(ask.state, 'email');
  user.emailAddresses.push({ id, email, primary: false, verified: false });
  sendLink(ask, { kind: 'verifyEmail', user: user.id, email });
  return id;
};

export const checkBuzzEmail = (email: string | undefined) => {
  if (email) checkEmail(email);
};
