import * as restRequests from '@/data/api';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { CalendarDay, Id, OffPeriod } from '@/data/model/server';
import { setUserCalendarWeekDay, updateUserWorkHours } from './userCalendar';

type OffPeriodFields = Pick<OffPeriod, 'start' | 'finish' | 'description'>;

export const updateUserCalendarWeekDay = modifier({
  requestName: 'updateUserCalendarWeekDay',
  isOptimistic: true,
  modify: ({
    clients,
    param: { weekday, newTimeblocks },
  }: RequestContext<Pick<CalendarDay, 'weekday'> & { newTimeblocks: CalendarDay['timeblocks'] }>) =>
    restRequests.updateUserCalendar(clients.restClient, { weekday, timeblocks: newTimeblocks }),
  onSuccess: ({ store, param: { weekday, newTimeblocks } }) =>
    setUserCalendarWeekDay(store, { weekday, timeblocks: newTimeblocks }),
});

export const createUserOffDay = modifier({
  requestName: 'createUserOffDay',
  modify: ({ clients, param }: RequestContext<OffPeriodFields>) =>
    restRequests.createUserOffDay(clients.restClient, param),
  onSuccess: ({ store, response }) => {
    if (!response) return;
    store.collections.get('offdays').setEntity(response.result);
    store.root.updateEntityArray('offDaysIds', [response.result.id]);
    updateUserWorkHours(store);
  },
});

export const updateUserOffDay = modifier({
  requestName: 'updateUserOffDay',
  modify: ({ clients, param }: RequestContext<{ offDayId: Id } & Partial<OffPeriodFields>>) =>
    restRequests.updateUserOffDay(clients.restClient, param.offDayId, param),
  onSuccess: ({ store, response }) => {
    if (!response) return;
    store.collections.get('offdays').setEntity(response.result);
    updateUserWorkHours(store);
  },
});

export const removeUserOffDay = modifier({
  requestName: 'removeUserOffDay',
  modify: ({ clients, param }: RequestContext<{ offDayId: Id }>) =>
    restRequests.removeUserOffDay(clients.restClient, param.offDayId),
  onSuccess: ({ store, param }) => {
    store.root.removeEntityArray('offDaysIds', [param.offDayId]);
    updateUserWorkHours(store);
  },
});
