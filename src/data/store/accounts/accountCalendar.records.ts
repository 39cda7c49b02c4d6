import * as accountsApi from '@/data/api/accounts';
import { modifier } from '@/data/manager/records';
import type { Day } from '@/data/model/server';
import { getParamAccountId, getParamAccountIdIfUnset } from './currentUser';
import { type WeekDayChange, withDay } from './personalCalendarChanges';

export const updateAccountCalendarWeekDay = modifier({
  requestName: 'updateAccountCalendarWeekDay',
  isOptimistic: true,
  getParam: getParamAccountId<WeekDayChange>,
  modify: ({ clients, param: { accountId, weekday, newTimeblocks } }) =>
    accountsApi.patchAccountCalendar(clients.restClient, { accountId, weekday, timeblocks: newTimeblocks }),
  onSuccess: ({ store, param: { accountId, weekday, newTimeblocks } }) => {
    const accounts = store.collections.get('accounts');
    const calendar = accounts.getEntity(accountId)?.calendar;
    if (!calendar) return;
    const days = withDay(calendar.days, { weekday, timeblocks: newTimeblocks });
    accounts.setEntity({ id: accountId, calendar: { ...calendar, days } });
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
