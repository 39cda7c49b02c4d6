import type { Store } from '@/data/manager/storeTypes';
import type { Account } from '@/data/model';
import { idOf, isEmbedded } from '@/data/model/idOf';
import type * as Server from '@/data/model/server';
import { idsOf } from '../idLists';
import { setMember } from './members';

const withoutEmpty = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null)) as {
    [Field in keyof Fields]?: NonNullable<Fields[Field]>;
  };

/** Stores the account of that id from a list of accounts. */
export function setAccounts(
  store: Store,
  accountId: Server.Id,
  accounts: readonly Server.Account[],
  withCounts = false,
) {
  const account = accounts.find(({ id }) => id === accountId);
  if (!account) return;
  const { tags, customFields, permissions, unseenBuzzCount, pendingMembershipsCount } = account;
  const { name, createdById, profileType, calendar, offDays, settings } = account;
  if (tags) store.collections.get('tags').setEntities(tags);
  store.collections.get('accounts').setEntity({
    id: accountId,
    ...withoutEmpty({
      name,
      createdById,
      profileType,
      calendar,
      offDays,
      settings,
      tagsIds: tags && idsOf(tags),
      membersCustomFields: customFields?.filter(({ isMember }) => isMember),
    }),
  });
  setAccountPermissions(store, accountId, permissions);
  if (withCounts) store.root.setEntity({ unseenBuzzCount, pendingMembershipsCount });
}

export function setAccountPermissions(
  store: Store,
  accountId: Server.Id,
  groups: readonly Server.AccountGroup[] | null | undefined,
) {
  const accounts = store.collections.get('accounts');
  const permissions: NonNullable<Account['permissions']> = [];
  for (const { profileType, members } of groups ?? []) {
    for (const member of members) {
      if (isEmbedded(member)) setMember(store, member);
      permissions.push({ memberId: idOf(member), profileType });
    }
  }
  if (groups) accounts.setEntity({ id: accountId, permissions });
  accounts.updateEntityArray(
    accountId,
    'memberIds',
    permissions.map(({ memberId }) => memberId),
  );
}

/** Stores organisations with their accounts; the first one given becomes the current one. */
export function setSubscriptions(
  store: Store,
  organisations: readonly Server.Organisation[] | null | undefined,
) {
  if (!organisations) return;
  for (const organisation of organisations) {
    const accounts = organisation.accounts ?? [];
    for (const { id } of accounts) setAccounts(store, id, accounts);
  }
  store.collections.get('subscriptions').setEntities(
    organisations.map((organisation) => ({
      ...organisation,
      ...(organisation.accounts && { accountIds: idsOf(organisation.accounts) }),
    })),
  );
  const known = store.root.getEntity().subscriptionsIds ?? [];
  store.root.setEntity({ subscriptionsIds: [...new Set([...idsOf(organisations), ...known])] });
}
