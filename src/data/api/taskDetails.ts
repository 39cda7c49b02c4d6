/*
 * Builds the requests for what hangs on a task besides its comments and files: actions, meetings,
 * labels and connectors. Each request extends the path of the task with the name of a collection,
 * and a change or removal adds the id of the entry. Several functions rename fields between the
 * caller's words and those of the body, so the two sets of names must be kept in step here.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { CONNECTORS_URL } from './segments';
import { type OfTask, taskPath } from './sharedPaths';

/**
 * The ids travel without their suffix: memberId is sent as member and commentId as comment. The
 * result may be one action or an array, so callers must handle both.
 */
export const createTaskAction = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { name, memberId, commentId }: { name: string; memberId?: Server.Id | null; commentId?: Server.Id },
) =>
  rest.request<Server.Envelope<Server.Action | Server.Action[]>>({
    url: path(taskPath(projectId, taskId), 'actions'),
    method: 'POST',
    body: { name, member: memberId, comment: commentId },
  });

/**
 * All fields are optional, so a caller names just what changes. For memberId, leaving it out and
 * passing null are different things, and the null must not be dropped on the way.
 */
export interface ActionFields {
  done?: boolean;
  /** Null frees the action. */
  memberId?: Server.Id | null;
  name?: string;
  /** The level of a member who joins the project so. */
  permission?: Server.Level;
  position?: number;
}
/**
 * Two names change in the body: memberId becomes member and permission becomes profileType. With {
 * memberId: null, done: true } the body holds member null and done true, and its other fields are
 * undefined.
 */
export const updateTaskAction = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  actionId: Server.Id,
  { done, memberId, name, permission, position }: ActionFields,
) =>
  rest.request<Server.Receipt<Server.Action>>({
    url: path(taskPath(projectId, taskId), 'actions', value(actionId)),
    method: 'PATCH',
    body: { done, member: memberId, name, profileType: permission, position },
  });

export const removeTaskAction = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  actionId: Server.Id,
) =>
  rest.request<void>({
    url: path(taskPath(projectId, taskId), 'actions', value(actionId)),
    method: 'DELETE',
  });

/**
 * Shared by creating and updating, so nothing here is required, not even the provider of a new
 * meeting. The members are typed unknown and are passed on unchecked.
 */
export interface MeetingFields {
  provider?: Server.ConnectorName;
  members?: readonly unknown[];
  description?: string;
  location?: string;
}
export const createTaskMeeting = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { provider, members, description, location }: MeetingFields,
) =>
  rest.request<Server.Envelope<Server.Meeting>>({
    url: path(taskPath(projectId, taskId), 'meetings'),
    method: 'POST',
    body: { provider, members, description, location },
  });

/**
 * Answers with the meeting in an envelope, unlike updateTaskAction, whose result is a receipt.
 */
export const updateTaskMeeting = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  meetingId: Server.Id,
  { provider, members, description, location }: MeetingFields,
) =>
  rest.request<Server.Envelope<Server.Meeting>>({
    url: path(taskPath(projectId, taskId), 'meetings', value(meetingId)),
    method: 'PATCH',
    body: { provider, members, description, location },
  });

export const deleteTaskMeeting = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  meetingId: Server.Id,
) =>
  rest.request<void>({
    url: path(taskPath(projectId, taskId), 'meetings', value(meetingId)),
    method: 'DELETE',
  });

/** Takes a label of the project, or the name and colour of a new one. */
export const createTaskLabel = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { label, name, color }: { label?: Server.Id; name?: string; color?: Server.Color },
) =>
  rest.request<Server.Envelope<Server.Label>>({
    url: path(taskPath(projectId, taskId), 'labels'),
    method: 'POST',
    body: { label, name, color },
  });

/**
 * Expects the id of a label, whereas createTaskLabel also accepts a name and colour.
 */
export const deleteTaskLabel = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  labelId: Server.Id,
) =>
  rest.request<void>({
    url: path(taskPath(projectId, taskId), 'labels', value(labelId)),
    method: 'DELETE',
  });

/**
 * Groups the three connector requests under one object. They share the path of the task plus
 * CONNECTORS_URL, but differ in the id that follows: none for create, connectorId for update and
 * externalTaskId for delete.
 */
export const taskConnectors = {
  create: (
    rest: RestClient,
    {
      projectId,
      taskId,
      providerId,
      externalProjectId,
    }: OfTask & { providerId: string; externalProjectId?: Server.Id },
  ) =>
    rest.request<void>({
      url: path(taskPath(projectId, taskId), CONNECTORS_URL),
      method: 'POST',
      body: { provider: providerId, externalProject: externalProjectId },
    }),

  // Everything except the three ids becomes the body under its own name. With projectId 1, taskId
  // 2, connectorId "c" and title "A", the body is { title: "A" }. A misspelt option is therefore
  // sent as well, because the type accepts any key.
  update: (
    rest: RestClient,
    {
      projectId,
      taskId,
      connectorId,
      ...options
    }: OfTask & { connectorId: string } & Record<string, unknown>,
  ) =>
    rest.request<Server.Envelope<Server.TaskResource>>({
      url: path(taskPath(projectId, taskId), CONNECTORS_URL, value(connectorId)),
      method: 'PATCH',
      body: options,
    }),

  // Puts externalTaskId in the place where update puts connectorId, so the two ids must not be
  // mixed up by callers.
  delete: (rest: RestClient, { projectId, taskId, externalTaskId }: OfTask & { externalTaskId: Server.Id }) =>
    rest.request<void>({
      url: path(taskPath(projectId, taskId), CONNECTORS_URL, value(externalTaskId)),
      method: 'DELETE',
    }),
};
