import type { Store } from '@/data/manager/storeTypes';

export const getUserId = (store: Pick<Store, 'root'>) => store.root.getEntity().id ?? null;

export const getUserAccountId = (store: Pick<Store, 'root'>) => store.root.getEntity().accountId ?? null;

/** The user's own record among the members that are known. */
export function getUserAccountMember(store: Store) {
  const userId = getUserId(store);
  return store.collections
    .get('members')
    .getAllEntities()
    .find((member) => member.relatedUser && member.relatedUser.id === userId);
}
