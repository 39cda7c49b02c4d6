import { memberBuzzSettingsRequests as requests } from '@/data/api/buzzSettings';
import { fetcher, modifier, type RequestContext } from '@/data/manager/records';
import type { BuzzSetting, Id } from '@/data/model/server';
import {
  handleAddMemberBuzzsSettings,
  handleDeleteMemberBuzzsSettings,
  handleUpdateMemberBuzzSettingOnlyAssignedTask,
} from '../projects/buzzSettings';

type OfMember<Fields = unknown> = RequestContext<{ accountId: Id; memberId: Id } & Fields>;

export const fetchMemberBuzzSettings = fetcher({
  requestName: 'fetchMemberBuzzSettings',
  fetch: ({ clients, param }: OfMember) =>
    requests.getAll(clients.restClient, param.accountId, param.memberId),
  onSuccess: ({ store, param, response }) =>
    store.collections.get('accounts').setEntity({ id: param.accountId, buzzSettings: response.result }),
});

export const addMemberBuzzSetting = modifier({
  requestName: 'addMemberBuzzSetting',
  modify: ({ clients, param }: OfMember<{ buzzType: string }>) =>
    requests.create(clients.restClient, param.accountId, param.memberId, param),
  onSuccess: ({ store, param, response }) =>
    response && handleAddMemberBuzzsSettings(store, param.accountId, [response.result]),
});

export const addMultiMemberBuzzSetting = modifier({
  requestName: 'addMultiMemberBuzzSetting',
  modify: ({ clients, param }: OfMember<{ buzzsTypes: readonly Pick<BuzzSetting, 'buzzType'>[] }>) =>
    requests.bulkCreate(clients.restClient, param.accountId, param.memberId, param),
  onSuccess: ({ store, param, response }) =>
    response && handleAddMemberBuzzsSettings(store, param.accountId, response.result),
});

export const updateMemberBuzzSettingOnlyAssignedTask = modifier({
  requestName: 'updateMemberBuzzSettingOnlyAssignedTask',
  isOptimistic: true,
  modify: ({ clients, param }: OfMember<{ buzzId: Id; onlyTaskAssigned: boolean }>) =>
    requests.update(clients.restClient, param.accountId, param.memberId, param.buzzId, param),
  onSuccess: ({ store, param: { accountId, buzzId, onlyTaskAssigned } }) =>
    handleUpdateMemberBuzzSettingOnlyAssignedTask(store, accountId, buzzId, onlyTaskAssigned),
});

export const updateMultiMemberBuzzSettingOnlyAssignedTask = modifier({
  requestName: 'updateMultiMemberBuzzSettingOnlyAssignedTask',
  modify: ({
    clients,
    param,
  }: OfMember<{ buzzs: readonly Pick<BuzzSetting, 'id' | 'onlyTaskAssigned'>[] }>) =>
    requests.bulkUpdate(clients.restClient, param.accountId, param.memberId, param.buzzs),
  onSuccess: ({ store, param, response }) => {
    for (const { id, onlyTaskAssigned } of response?.result ?? []) {
      handleUpdateMemberBuzzSettingOnlyAssignedTask(store, param.accountId, id, onlyTaskAssigned);
    }
  },
});

export const deleteMemberBuzzSetting = modifier({
  requestName: 'deleteMemberBuzzSetting',
  modify: ({ clients, param }: OfMember<{ buzzId: Id }>) =>
    requests.delete(clients.restClient, param.accountId, param.memberId, param.buzzId),
  onSuccess: ({ store, param }) => handleDeleteMemberBuzzsSettings(store, param.accountId, [param.buzzId]),
});

export const deleteMultiMemberBuzzSetting = modifier({
  requestName: 'deleteMultiMemberBuzzSetting',
  modify: ({ clients, param }: OfMember<{ buzzsIds: readonly Id[] }>) =>
    requests.bulkDelete(clients.restClient, param.accountId, param.memberId, param.buzzsIds),
  onSuccess: ({ store, param }) => handleDeleteMemberBuzzsSettings(store, param.accountId, param.buzzsIds),
});

export const applyBuzzSettingOnAllProjects = modifier({
  requestName: 'applyBuzzSettingOnAllProjects',
  outdatesLoads: () => true,
  modify: ({ clients, param }: OfMember) =>
    requests.applyOnAllProjects(clients.restClient, param.accountId, param.memberId),
});
