// Any page can open a link with a code, and a stranger's code would tie the stranger's calendar to this account. So a
// code counts only while the app waits for one, and for the user who has asked: the provider's page may outlast the
// session. The mark is on the device: the app may be closed meanwhile.
import { useDataManager } from '@/data/manager/DataProvider';
import { storageKeys } from '@/data/manager/LocalClient';
import { getUserId } from '@/data/store/accounts/currentUser';
import { useLocalClient } from './localClient';

export type ProviderName = 'google' | 'outlook' | 'trello';

const LONGEST_WAIT = 60 * 60 * 1000;

export const usePendingAuthorisation = () => {
  const localClient = useLocalClient();
  const store = useDataManager().getStore();
  const keyOf = (providerName: string) =>
    `${storageKeys.PENDING_AUTHORISATION}_${providerName}_${getUserId(store)}`;

  return {
    /** To be awaited before the provider's page is opened. */
    mark: (providerName: string) => localClient.set(keyOf(providerName), String(Date.now())),

    /** Whether a code of this provider is awaited. A mark is good for one. */
    take: async (providerName: ProviderName) => {
      const key = keyOf(providerName);
      const startedAt = await localClient.get(key);
      if (startedAt === null) return false;
      await localClient.remove(key);
      return Date.now() - Number(startedAt) < LONGEST_WAIT;
    },
  };
};
