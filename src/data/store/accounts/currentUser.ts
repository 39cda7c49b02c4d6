import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';

type OfRoot = Pick<Store, 'root'>;

export const getUserId = (store: OfRoot) => store.root.getEntity().id ?? null;

export const getUserAccountId = (store: OfRoot) => store.root.getEntity().accountId ?? null;

export const getUserAccount = (store: Store) =>
  store.collections.get('accounts').getEntity(getUserAccountId(store));

/** The user's own record among the members that are known. */
export function getUserAccountMember(store: Store) {
  const userId = getUserId(store);
  return store.collections
    .get('members')
    .getAllEntities()
    .find((member) => member.relatedUser && member.relatedUser.id === userId);
}

type WithAccount<Raw> = (Raw extends object ? Omit<Raw, 'accountId'> : unknown) & { accountId: Id };
interface RawParam<Raw> {
  store: OfRoot;
  rawParam: Raw;
}

/** The `getParam` of records that always work on the current account. */
export const getParamAccountId = <Raw = void>({ store, rawParam }: RawParam<Raw>) =>
  // Without an account the request fails where its path is built.
  ({ ...(rawParam as object), accountId: getUserAccountId(store) ?? '' }) as WithAccount<Raw>;

/** The same for records whose caller may name another account. */
export const getParamAccountIdIfUnset = <Raw extends object>(
  context: RawParam<Raw & { accountId?: Id | null }>,
) => {
  const given = context.rawParam?.accountId;
  return given ? (context.rawParam as unknown as WithAccount<Raw>) : getParamAccountId<Raw>(context);
};
