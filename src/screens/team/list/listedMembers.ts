import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Member } from '@/data/model';
import { getAccountMembers } from '@/data/store/accounts/accountMembers';
import { getUserId } from '@/data/store/accounts/currentUser';
import { idsOf } from '@/data/store/idLists';
import { byName } from '@/i18n/alphabet';
import { formatStringForFilter } from '@/ui/forms/searchText';

export type Order = 'ASC' | 'DESC';

interface Wish {
  filterString: string;
  orderValue: Order;
}

export function findMembers<Found extends Pick<Member, 'name' | 'email'>>(
  members: readonly Found[],
  { filterString, orderValue }: Wish,
) {
  const wanted = formatStringForFilter(filterString);
  const fits = (text: string | null) => !!text && formatStringForFilter(text).includes(wanted);
  return members
    .filter(({ name, email }) => wanted === '' || fits(name) || fits(email))
    .sort(orderValue === 'ASC' ? byName : (one, other) => byName(other, one));
}

export const getListedMembers = selector(({ store, param }: { store: Store; param: Wish }) => {
  const userId = getUserId(store);
  const others = getAccountMembers(store).filter(
    ({ relatedUser }) => relatedUser !== undefined && relatedUser?.id !== userId,
  );
  return { hasMembers: others.length > 0, memberIds: idsOf(findMembers(others, param)) };
});
