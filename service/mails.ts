import { randomBytes } from 'node:crypto';
import type { Ask } from './http/requests';
import type { MailKey } from './state';

/** How the client's own links open the screen that a mail is about. */
const links: Record<MailKey['kind'], (key: string, id: string) => string> = {
  verifyEmail: (key) => `corvanta://verify-email/?key=${key}`,
  resetPassword: (key, user) => `corvanta://reset-password/?uid=${user}&token=${key}`,
  deleteAccount: (key) => `corvanta://confirm-account-suppression/?key=${key}`,
  invitation: (key) => `corvanta://register/?key=${key}`,
};

/** Sends a mail with a link that is good for one use. */
export const sendLink = ({ state, send }: Pick<Ask, 'state' | 'send'>, content: MailKey) => {
  const key = randomBytes(16).toString('base64url');
  state.keys.set(key, content);
  send({ to: content.email, kind: content.kind, key, link: links[content.kind](key, content.user) });
};

/** What a link of a mail stands for; it is used up by that. */
export const spendKey = (state: Ask['state'], kind: MailKey['kind'], key: string): MailKey | undefined => {
  const content = state.keys.get(key);
  if (content?.kind !== kind) return;
  state.keys.delete(key);
  return content;
};
