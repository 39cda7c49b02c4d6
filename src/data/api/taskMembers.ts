/*
 * Builds the requests that assign members to a task, change an assignment and remove one or all of
 * them. Assigning accepts the same fields as adding a member to the project, and its answer can
 * carry both the member and the task.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { NewProjectMember } from './projectMembers';
import { type OfTask, taskPath } from './sharedPaths';

/**
 * Both parts are optional, so callers must check for each before they use it.
 */
interface AssignedMember {
  member?: Server.ProjectMember;
  task?: Server.Task;
}

/**
 * Renames three fields for the body: memberId to member, newMemberName to name and permission to
 * profileType.
 */
export const createAssignedMember = (
  rest: RestClient,
  { projectId, taskId, memberId, newMemberName, email, permission }: OfTask & NewProjectMember,
) =>
  rest.request<Server.Envelope<AssignedMember>>({
    url: path(taskPath(projectId, taskId), 'members'),
    method: 'POST',
    body: { member: memberId, name: newMemberName, email, profileType: permission },
  });

/**
 * Passes the body on untouched, so callers must use the field names of the service, without the
 * renaming done in createAssignedMember.
 */
export const updateAssignedMember = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  body: object,
) =>
  rest.request<Server.Envelope<AssignedMember>>({
    url: path(taskPath(projectId, taskId), 'members', value(memberId)),
    method: 'PATCH',
    body,
  });

export const removeAssignedMember = (
  rest: RestClient,
  { projectId, taskId, memberId }: OfTask & { memberId: Server.Id },
) =>
  rest.request<void>({
    url: path(taskPath(projectId, taskId), 'members', value(memberId)),
    method: 'DELETE',
  });

/**
 * Puts the fixed word delete_all where removeAssignedMember has a member id, and so needs no id.
 */
export const removeAllAssignedMembers = (rest: RestClient, { projectId, taskId }: OfTask) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'members', 'delete_all'), method: 'DELETE' });
