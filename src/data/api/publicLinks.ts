import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { PROJECTS_URL } from './segments';

export const projectPublicLinkRequests = {
  create: (rest: RestClient, projectId: Server.Id, settings: Partial<Server.PublicLinkSettings>) =>
    rest.request<Server.Envelope<Server.PublicLink>>({
      url: path(PROJECTS_URL, value(projectId), 'public-link'),
      method: 'POST',
      body: settings,
    }),

  get: (rest: RestClient, projectId: Server.Id) =>
    rest.request<Server.Envelope<Server.PublicLink[]>>({
      url: path(PROJECTS_URL, value(projectId), 'public-link'),
    }),

  update: (
    rest: RestClient,
    projectId: Server.Id,
    linkId: Server.Id,
    settings: Partial<Server.PublicLinkSettings>,
  ) =>
    rest.request<Server.Envelope<Server.PublicLink>>({
      url: path(PROJECTS_URL, value(projectId), 'public-link', value(linkId)),
      method: 'PATCH',
      body: settings,
    }),

  delete: (rest: RestClient, projectId: Server.Id, linkId: Server.Id) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'public-link', value(linkId)),
      method: 'DELETE',
    }),

  getProject: (rest: RestClient, link: string) =>
    rest.request<Server.Envelope<Server.Project>>({
      url: path('public-link', 'project'),
      query: query({ link }),
    }),

  getTasks: (rest: RestClient, link: string) =>
    rest.request<Server.Envelope<Server.TaskRow[]>>({ url: path('public-link'), query: query({ link }) }),

  getTask: (rest: RestClient, link: string, taskId: Server.Id) =>
    rest.request<Server.Envelope<Server.Task>>({
      url: path('public-link', value(taskId), 'task'),
      query: query({ link }),
    }),
};
