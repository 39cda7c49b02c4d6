import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Member } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getAccountMembers } from '@/data/store/accounts/accountMembers';
import { byName } from '@/i18n/alphabet';

interface OfTag {
  store: Store;
  param: Id;
}

const carries = ({ tags }: Member, tagId: Id) => tags?.some(({ id }) => id === tagId);

export const countTaggedMembers = selector(({ store, param }: OfTag) => ({
  nbMembers: getAccountMembers(store).filter((member) => carries(member, param)).length,
}));

export const getMembersByTag = selector(({ store, param }: OfTag) => {
  const members = [...getAccountMembers(store)].sort(byName);
  return {
    tagged: members.filter((member) => carries(member, param)),
    untagged: members.filter((member) => !carries(member, param)),
  };
});
