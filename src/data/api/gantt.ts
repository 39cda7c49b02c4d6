/*
 * Builds the requests behind a project's Gantt chart: links between tasks, saved versions of the
 * chart and the task schedulings within a version. The paths nest in that order, from project to
 * version to scheduling, so callers need the project id for every call and a version id for the
 * schedulings. Version and scheduling calls are grouped into objects, the dependency calls are
 * separate functions.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { PROJECTS_URL } from './segments';

/**
 * The direction matters: `taskFrom` and `taskTo` are sent under their own names, and swapping them
 * describes the opposite link.
 */
export const addDependency = (
  rest: RestClient,
  projectId: Server.Id,
  { taskFrom, taskTo }: { taskFrom: Server.Id; taskTo: Server.Id },
) =>
  rest.request<Server.Envelope<Server.Link>>({
    url: path(PROJECTS_URL, value(projectId), 'dependencies'),
    method: 'POST',
    body: { taskFrom, taskTo },
  });

/**
 * Freezing is the one thing that can be changed. To join other tasks, remove the link and add a
 * new one.
 */
export const updateDependency = (
  rest: RestClient,
  projectId: Server.Id,
  dependencyId: Server.Id,
  { isFrozen }: { isFrozen: boolean },
) =>
  rest.request<Server.Envelope<Server.Link>>({
    url: path(PROJECTS_URL, value(projectId), 'dependencies', value(dependencyId)),
    method: 'PATCH',
    body: { isFrozen },
  });

export const removeDependency = (rest: RestClient, projectId: Server.Id, dependencyId: Server.Id) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), 'dependencies', value(dependencyId)),
    method: 'DELETE',
  });

/**
 * Grouping the calls as properties also permits the name `delete`, which is a reserved word and
 * can't name a standalone constant.
 */
export const ganttVersion = {
  getAll: (rest: RestClient, projectId: Server.Id) =>
    rest.request<Server.Envelope<Server.GanttVersion[]>>({
      url: path(PROJECTS_URL, value(projectId), 'gantt-version'),
    }),

  // The name is optional; without a third argument the body is an empty object rather than
  // undefined.
  create: (rest: RestClient, projectId: Server.Id, body: { name?: string } = {}) =>
    rest.request<Server.Envelope<Server.GanttVersion>>({
      url: path(PROJECTS_URL, value(projectId), 'gantt-version'),
      method: 'POST',
      body,
    }),

  // The argument is passed on as the body without picking, so hand in an object that holds nothing
  // but `name`.
  update: (rest: RestClient, projectId: Server.Id, ganttVersionId: Server.Id, body: { name?: string } = {}) =>
    rest.request<Server.Envelope<Server.GanttVersion>>({
      url: path(PROJECTS_URL, value(projectId), 'gantt-version', value(ganttVersionId)),
      method: 'PATCH',
      body,
    }),

  delete: (rest: RestClient, projectId: Server.Id, ganttVersionId: Server.Id) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'gantt-version', value(ganttVersionId)),
      method: 'DELETE',
    }),
};

export const taskSchedulingVersion = {
  getAll: (rest: RestClient, projectId: Server.Id, ganttVersionId: Server.Id) =>
    rest.request<Server.Envelope<Server.TaskScheduling[]>>({
      url: path(PROJECTS_URL, value(projectId), 'gantt-version', value(ganttVersionId), 'task-scheduling'),
    }),

  // The version to copy is named by the path, so the body is an empty object. The answer holds a
  // list of schedulings, and its second type argument adds the `ganttVersion` that comes with
  // them.
  duplicate: (rest: RestClient, projectId: Server.Id, ganttVersionId: Server.Id) =>
    rest.request<Server.Envelope<Server.TaskScheduling[], { ganttVersion: Server.GanttVersion }>>({
      url: path(
        PROJECTS_URL,
        value(projectId),
        'gantt-version',
        value(ganttVersionId),
        'task-scheduling',
        'duplicate',
      ),
      method: 'POST',
      body: {},
    }),
};
