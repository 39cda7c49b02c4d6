/*
 * Builds the requests that create, change and delete the tasklists of a project. Creating posts to
 * the collection below the project, and the other two add the id of the list to that path.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { PROJECTS_URL, TASKLISTS_URL } from './segments';

interface NewTasklist {
  tasklistName?: string;
  position?: number;
  /** The list to copy. */
  duplicateTasklistId?: Server.Id;
}
/**
 * Creating and copying share this request. tasklistName is sent as name, and duplicateTasklistId
 * as id, so the id in the body is that of the source and not of the new list.
 */
export const createNewTasklist = (
  rest: RestClient,
  projectId: Server.Id,
  { tasklistName, position, duplicateTasklistId }: NewTasklist,
) =>
  rest.request<Server.Envelope<Server.Tasklist, Server.Link[]>>({
    url: path(PROJECTS_URL, value(projectId), TASKLISTS_URL),
    method: 'POST',
    body: { name: tasklistName, position, id: duplicateTasklistId },
  });

interface TasklistFields {
  name?: string;
  icon?: string | null;
  position?: number;
  /** Moves the list with its tasks. */
  project?: Server.Id;
  /** Sorts the tasks once; "-" in front turns the order. */
  orderBy?: string;
}
/**
 * Sends the fields under their own names. projectId in the path is where the list is now;
 * fields.project is where it should go.
 */
export const patchTasklist = (
  rest: RestClient,
  projectId: Server.Id,
  tasklistId: Server.Id,
  fields: TasklistFields,
) =>
  rest.request<Server.Envelope<Server.Tasklist>>({
    url: path(PROJECTS_URL, value(projectId), TASKLISTS_URL, value(tasklistId)),
    method: 'PATCH',
    body: fields,
  });

export const deleteTasklist = (rest: RestClient, projectId: Server.Id, tasklistId: Server.Id) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), TASKLISTS_URL, value(tasklistId)),
    method: 'DELETE',
  });
