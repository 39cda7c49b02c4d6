import * as projectSettingsApi from '@/data/api/projectSettings';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Day, Id } from '@/data/model/server';
import { getParamAccountIdIfUnset } from '../accounts/currentUser';
import { changedDay, type WeekDayChange, withWeekDay } from '../weekDays';
import { refreshProjectGantt } from './calendar';
import { changeProject } from './projects';

export const updateProjectCalendarWeekDay = modifier({
  requestName: 'updateProjectCalendarWeekDay',
  isOptimistic: true,
  modify: ({
    clients,
    param: { newTimeblocks, ...day },
  }: RequestContext<{ projectId: Id } & WeekDayChange>) =>
    projectSettingsApi.updateProjectCalendar(clients.restClient, { ...day, timeblocks: newTimeblocks }),
  onSuccess: ({ store, param: { projectId, ...change } }) => {
    changeProject(store, projectId, ({ calendar }) => ({
      calendar: calendar && withWeekDay(calendar, changedDay(change)),
    }));
    refreshProjectGantt(store, projectId);
  },
});

interface OffDay {
  /** The current one unless another is named. */
  accountId?: Id;
  projectId: Id;
  date: Day;
}

export const createOffDay = modifier({
  requestName: 'createOffDay',
  getParam: getParamAccountIdIfUnset<OffDay>,
  modify: ({ clients, param }: RequestContext<Required<OffDay>>) =>
    projectSettingsApi.createOffDay(clients.restClient, param.accountId, param.projectId, param),
  onSuccess: ({ store, param: { projectId, date } }) => {
    store.collections.get('projects').updateEntityArray(projectId, 'offDays', [date]);
    refreshProjectGantt(store, projectId);
  },
});

export const removeOffDay = modifier({
  requestName: 'removeOffDay',
  getParam: getParamAccountIdIfUnset<OffDay>,
  modify: ({ clients, param }: RequestContext<Required<OffDay>>) =>
    projectSettingsApi.removeOffDay(clients.restClient, param.accountId, param.projectId, param.date),
  onSuccess: ({ store, param: { projectId, date } }) => {
    store.collections.get('projects').removeEntityArray(projectId, 'offDays', [date]);
    refreshProjectGantt(store, projectId);
  },
});
