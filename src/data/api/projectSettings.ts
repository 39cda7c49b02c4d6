import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { ACCOUNTS_URL, PROJECTS_URL } from './segments';

export const updateProjectCalendar = (
  rest: RestClient,
  { projectId, weekday, timeblocks }: { projectId: Server.Id } & Server.CalendarDay,
) =>
  rest.request<Server.Envelope<Server.CalendarDay>>({
    url: path(PROJECTS_URL, value(projectId), 'calendar', value(weekday)),
    method: 'PATCH',
    body: { timeblocks },
  });

export const createOffDay = (
  rest: RestClient,
  accountId: Server.Id,
  projectId: Server.Id,
  { date }: { date: Server.Day },
) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), PROJECTS_URL, value(projectId), 'offdays'),
    method: 'POST',
    body: { date },
  });

export const removeOffDay = (
  rest: RestClient,
  accountId: Server.Id,
  projectId: Server.Id,
  date: Server.Day,
) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), PROJECTS_URL, value(projectId), 'offdays', value(date)),
    method: 'DELETE',
  });

export const createProjectLabel = (
  rest: RestClient,
  projectId: Server.Id,
  { name, color, isVisible }: { name?: string; color: Server.Color; isVisible?: boolean },
) =>
  rest.request<Server.Envelope<Server.Label>>({
    url: path(PROJECTS_URL, value(projectId), 'labels'),
    method: 'POST',
    body: { name, color, isVisible },
  });

export const updateProjectLabel = (
  rest: RestClient,
  projectId: Server.Id,
  labelId: Server.Id,
  { name, isVisible }: { name?: string; isVisible?: boolean },
) =>
  rest.request<Server.Envelope<Server.Label>>({
    url: path(PROJECTS_URL, value(projectId), 'labels', value(labelId)),
    method: 'PATCH',
    body: { name, isVisible },
  });

export const deleteProjectLabel = (rest: RestClient, projectId: Server.Id, labelId: Server.Id) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), 'labels', value(labelId)),
    method: 'DELETE',
  });
