import { useLocation } from 'react-router';
import type { ProviderName } from './pendingAuthorisation';

/** The arguments of a link as they stand in it, unchecked. Only `email` is decoded. */
export type LinkArgs = Partial<Record<string, string>>;

/** What a link hands to the screen that it opens. */
export interface LinkState {
  deeplinkArgs?: LinkArgs;
  /** Every link to a task says so. */
  fromReminder?: true;
  /** Of a widget of the personal dashboard. */
  fromDeeplink?: true;
  actionId?: string;
  commentId?: string;
  attachmentId?: string;
  membershipId?: string;
  email?: string;
  /** With `key`, who may choose a new password. */
  uid?: string;
  key?: string;
  /** With `providerName`, the return from a connector's authorisation. */
  code?: string;
  providerName?: ProviderName;
}

export const isFromLink = (state: LinkState | null) => !!(state?.deeplinkArgs || state?.key);

/** Empty where the screen was opened otherwise. */
export const useLinkState = (): LinkState => useLocation().state ?? {};

/** Ids from outside end up in places and in the paths of requests: any but a plain one counts as absent. */
export const soundId = (id: unknown) => (typeof id === 'string' && /^[\w-]+$/.test(id) ? id : undefined);
