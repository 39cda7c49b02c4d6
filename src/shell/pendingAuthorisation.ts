// Any page can open a link with a code, and a stranger's code would tie the stranger's calendar to this account. So a
// code counts only while the app waits for one. The mark is on the device: the app may be closed meanwhile.
import { type LocalClient, storageKeys } from '@/data/manager/LocalClient';

export type ProviderName = 'google' | 'outlook' | 'trello';

const LONGEST_WAIT = 60 * 60 * 1000;

const keyOf = (providerName: string) => `${storageKeys.PENDING_AUTHORISATION}_${providerName}`;

/** To be awaited before the provider's page is opened. */
export const markAuthorisationPending = (localClient: LocalClient, providerName: string) =>
  localClient.set(keyOf(providerName), String(Date.now()));

/** Whether a code of this provider is awaited. A mark is good for one. */
export const takePendingAuthorisation = async (localClient: LocalClient, providerName: ProviderName) => {
  const startedAt = await localClient.get(keyOf(providerName));
  if (startedAt === null) return false;
  await localClient.remove(keyOf(providerName));
  return Date.now() - Number(startedAt) < LONGEST_WAIT;
};
