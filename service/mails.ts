import { randomBytes } from 'node:crypto';
import type { Ask } from './http/requests';
import type { MailKey } from './state';

/** How the client's own links open the screen that a mail is about. */
const links: Record<MailKey['kind'], (key: string, content: MailKey) => string> = {
  verifyEmail: (key) => `verify-email/?key=${key}`,
  resetPassword: (key, { user }) => `reset-password/?uid=${user}&token=${key}`,
  deleteAccount: (key) => `confirm-account-suppression/?key=${key}`,
  invitation: (key, { email }) => `register/?key=${key}&email=${encodeURIComponent(email)}`,
};

/** A browser can't open the client's links: there they stand behind the address of its page. */
export const clientLink = ({ origin, isFromBrowser }: Pick<Ask, 'origin' | 'isFromBrowser'>, link: string) =>
  `${isFromBrowser ? `${origin}/#` : ''}corvanta://${link}`;

/** Sends a mail with a link that is good for one use. */
export const sendLink = (ask: Ask, content: MailKey) => {
  const key = randomBytes(16).toString('base64url');
  ask.state.keys.set(key, content);
  const link = clientLink(ask, links[content.kind](key, content));
  ask.send({ to: content.email, kind: content.kind, key, link });
};

/** What a link of a mail stands for; it is used up by that. */
export const spendKey = (state: Ask['state'], kind: MailKey['kind'], key: string): MailKey | undefined => {
  const content = state.keys.get(key);
  if (content?.kind !== kind) return;
  state.keys.delete(key);
  return content;
};
