import * as accountsApi from '@/data/api/accounts';
import { modifier } from '@/data/manager/records';
import type { Day } from '@/data/model/server';
import { changedDay, type WeekDayChange, withWeekDay } from '../weekDays';
import { getParamAccountId, getParamAccountIdIfUnset } from './currentUser';

export const updateAccountCalendarWeekDay = modifier({
  requestName: 'updateAccountCalendarWeekDay',
  isOptimistic: true,
  getParam: getParamAccountId<WeekDayChange>,
  modify: ({ clients, param: { accountId, weekday, newTimeblocks } }) =>
    accountsApi.patchAccountCalendar(clients.restClient, { accountId, weekday, timeblocks: newTimeblocks }),
  onSuccess: ({ store, param }) => {
    const accounts = store.collections.get('accounts');
    const calendar = accounts.getEntity(param.accountId)?.calendar;
    if (calendar)
      accounts.setEntity({ id: param.accountId, calendar: withWeekDay(calendar, changedDay(param)) });
  },
});

export const applyAccountCalendarToAllProjects = modifier({
  requestName: 'applyAccountCalendarToAllProjects',
  outdatesLoads: () => true,
  getParam: getParamAccountId<void>,
  modify: ({ clients, param }) =>
    accountsApi.postAccountCalendarApplyToAllProjects(clients.restClient, param),
});

export const createAccountOffDay = modifier({
  requestName: 'createAccountOffDay',
  getParam: getParamAccountIdIfUnset<{ date: Day }>,
  modify: ({ clients, param }) => accountsApi.postAccountOffDay(clients.restClient, param.accountId, param),
  onSuccess: ({ store, param }) =>
    store.collections.get('accounts').updateEntityArray(param.accountId, 'offDays', [param.date]),
});

export const removeAccountOffDay = modifier({
  requestName: 'removeAccountOffDay',
  getParam: getParamAccountId<{ date: Day }>,
  modify: ({ clients, param }) =>
    accountsApi.deleteAccountOffDay(clients.restClient, param.accountId, param.date),
  onSuccess: ({ store, param }) =>
    store.collections.get('accounts').removeEntityArray(param.accountId, 'offDays', [param.date]),
});

export const applyOffDayToAllProjects = modifier({
  requestName: 'applyOffDayToAllProjects',
  outdatesLoads: () => true,
  getParam: getParamAccountId<{ date: Day }>,
  modify: ({ clients, param }) => accountsApi.applyOffDayToAllProjects(clients.restClient, param.accountId),
});
