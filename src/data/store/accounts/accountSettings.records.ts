import * as restRequests from '@/data/api';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Account, AccountField, Id, Level } from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { getParamAccountId, getParamAccountIdIfUnset } from './currentUser';

type Settings = Account['settings'];

export const updateDefaultProjectSettings = modifier({
  requestName: 'updateDefaultProjectSettings',
  isOptimistic: true,
  getParam: getParamAccountIdIfUnset<Partial<Settings>>,
  modify: ({ clients, param }) => restRequests.patchAccount(clients.restClient, param),
  onSuccess: ({ store, param: { accountId, ...changed } }) => {
    const accounts = store.collections.get('accounts');
    const settings = { ...accounts.getEntity(accountId)?.settings, ...changed } as Settings;
    accounts.setEntity({ id: accountId, settings });
  },
});

/** The field that takes its place comes last. */
function replaceField({ collections }: Store, accountId: Id, fieldId: Id, field?: AccountField) {
  const accounts = collections.get('accounts');
  const others = accounts.getEntity(accountId)?.membersCustomFields?.filter(({ id }) => id !== fieldId) ?? [];
  accounts.setEntity({ id: accountId, membersCustomFields: field ? [...others, field] : others });
}

export const createCustomField = modifier({
  requestName: 'createCustomField',
  getParam: getParamAccountId<{ label: string }>,
  modify: ({ clients, param }) =>
    restRequests.customFields.create(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param, response }) =>
    response && replaceField(store, param.accountId, response.result.id, response.result),
});

export const updateCustomField = modifier({
  requestName: 'updateCustomField',
  getParam: getParamAccountId<{ customFieldId: Id; label: string }>,
  modify: ({ clients, param }) =>
    restRequests.customFields.update(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param, response }) =>
    response && replaceField(store, param.accountId, param.customFieldId, response.result),
});

export const deleteCustomField = modifier({
  requestName: 'deleteCustomField',
  getParam: getParamAccountId<{ customFieldId: Id }>,
  modify: ({ clients, param }) =>
    restRequests.customFields.delete(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param }) => replaceField(store, param.accountId, param.customFieldId),
});

export const importProjects = modifier({
  requestName: 'importProjects',
  isIndependent: true,
  getParam: getParamAccountId<{ file: PickedFile }>,
  modify: ({ clients, param }) => restRequests.getProjectsImport(clients.restClient, param.accountId, param),
});

export const importPlanner = modifier({
  requestName: 'importPlanner',
  isIndependent: true,
  getParam: getParamAccountId<restRequests.PlannerImport>,
  modify: ({ clients, param }) => restRequests.getPlannerImport(clients.restClient, param.accountId, param),
});

interface OfGroup {
  accountId: Id;
  profileType: Level;
}

function setPermission({ collections }: Store, accountId: Id, memberId: Id, profileType?: Level) {
  const accounts = collections.get('accounts');
  const others =
    accounts.getEntity(accountId)?.permissions?.filter((entry) => entry.memberId !== memberId) ?? [];
  accounts.setEntity({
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
    restRequests.accountPermissions.addPermissionToMember(clients.restClient, accountId, profileType, member),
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
    restRequests.accountPermissions.removePermissionFromMember(
      clients.restClient,
      accountId,
      profileType,
      memberId,
    ),
  onSuccess: ({ store, param }) => setPermission(store, param.accountId, param.memberId),
});
