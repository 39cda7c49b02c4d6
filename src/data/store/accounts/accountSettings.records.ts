import * as accountSettingsApi from '@/data/api/accountSettings';
import * as accountsApi from '@/data/api/accounts';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { AccountField, AccountSettings, Id, Level } from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { withEntries, withoutEntries } from '../entryLists';
import { getParamAccountId, getParamAccountIdIfUnset } from './currentUser';

export const updateDefaultProjectSettings = modifier({
  requestName: 'updateDefaultProjectSettings',
  isOptimistic: true,
  getParam: getParamAccountIdIfUnset<AccountSettings>,
  modify: ({ clients, param }) => accountsApi.patchAccount(clients.restClient, param),
  onSuccess: ({ store, param: { accountId, ...changed } }) => {
    const accounts = store.collections.get('accounts');
    const settings = { ...accounts.getEntity(accountId)?.settings, ...changed };
    accounts.updateEntity({ id: accountId, settings });
  },
});

type Fields = AccountField[] | undefined;

function changeFields({ collections }: Store, accountId: Id, change: (fields: Fields) => Fields) {
  const accounts = collections.get('accounts');
  accounts.updateEntity({
    id: accountId,
    membersCustomFields: change(accounts.getEntity(accountId)?.membersCustomFields),
  });
}

export const createCustomField = modifier({
  requestName: 'createCustomField',
  getParam: getParamAccountId<{ label: string }>,
  modify: ({ clients, param }) =>
    accountSettingsApi.customFields.create(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param, response }) =>
    response && changeFields(store, param.accountId, (fields) => withEntries(fields, [response.result])),
});

export const updateCustomField = modifier({
  requestName: 'updateCustomField',
  getParam: getParamAccountId<{ customFieldId: Id; label: string }>,
  modify: ({ clients, param }) =>
    accountSettingsApi.customFields.update(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param, response }) =>
    response && changeFields(store, param.accountId, (fields) => withEntries(fields, [response.result])),
});

export const deleteCustomField = modifier({
  requestName: 'deleteCustomField',
  getParam: getParamAccountId<{ customFieldId: Id }>,
  modify: ({ clients, param }) =>
    accountSettingsApi.customFields.delete(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param }) =>
    changeFields(store, param.accountId, (fields) => withoutEntries(fields, [param.customFieldId])),
});

export const importProjects = modifier({
  requestName: 'importProjects',
  isIndependent: true,
  getParam: getParamAccountId<{ file: PickedFile }>,
  modify: ({ clients, param }) => accountsApi.getProjectsImport(clients.restClient, param.accountId, param),
});

export const importPlanner = modifier({
  requestName: 'importPlanner',
  isIndependent: true,
  getParam: getParamAccountId<accountsApi.PlannerImport>,
  modify: ({ clients, param }) => accountsApi.getPlannerImport(clients.restClient, param.accountId, param),
});

interface OfGroup {
  accountId: Id;
  profileType: Level;
}

function setPermission({ collections }: Store, accountId: Id, memberId: Id, profileType?: Level) {
  const accounts = collections.get('accounts');
  const others =
    accounts.getEntity(accountId)?.permissions?.filter((entry) => entry.memberId !== memberId) ?? [];
  accounts.updateEntity({
    id: accountId,
    permissions: profileType === undefined ? others : [...others, { memberId, profileType }],
  });
}

/** Whatever else is given tells the service whom it is about. */
export const addPermissionToMember = modifier({
  requestName: 'addPermissionToMember',
  modify: ({
    clients,
    param: { accountId, profileType, ...member },
  }: RequestContext<OfGroup & Record<string, unknown>>) =>
    accountSettingsApi.accountPermissions.addPermissionToMember(
      clients.restClient,
      accountId,
      profileType,
      member,
    ),
  onSuccess: ({ store, param: { accountId, profileType }, response }) => {
    if (!response) return;
    setPermission(store, accountId, response.result.id, profileType);
    store.collections.get('accounts').updateEntityArray(accountId, 'memberIds', [response.result.id]);
  },
});

export const removePermissionFromMember = modifier({
  requestName: 'removePermissionFromMember',
  modify: ({
    clients,
    param: { accountId, profileType, memberId },
  }: RequestContext<OfGroup & { memberId: Id }>) =>
    accountSettingsApi.accountPermissions.removePermissionFromMember(
      clients.restClient,
      accountId,
      profileType,
      memberId,
    ),
  onSuccess: ({ store, param }) => setPermission(store, param.accountId, param.memberId),
});
