import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { PROJECTS_URL } from './segments';

interface OfMember {
  projectId: Server.Id;
  memberId: Server.Id;
}

export const getProjectMember = (rest: RestClient, projectId: Server.Id) =>
  rest.request<Server.Envelope<Server.ProjectMember[]>>({
    url: path(PROJECTS_URL, value(projectId), 'members'),
  });

/** Takes a member of the account, or the name of a new one. */
export interface NewProjectMember {
  projectId: Server.Id;
  memberId?: Server.Id;
  newMemberName?: string;
  email?: string;
  permission?: Server.Level;
}
export const createProjectMember = (
  rest: RestClient,
  { projectId, memberId, newMemberName, email, permission }: NewProjectMember,
) =>
  rest.request<Server.Envelope<Server.ProjectMember>>({
    url: path(PROJECTS_URL, value(projectId), 'members'),
    method: 'POST',
    body: { member: memberId, name: newMemberName, email, profileType: permission },
  });

export const createProjectMembers = (
  rest: RestClient,
  { projectId, members }: { projectId: Server.Id; members: readonly object[] },
) =>
  rest.request<Server.Envelope<Server.ProjectMember[]>>({
    url: path(PROJECTS_URL, value(projectId), 'members', 'assign-members'),
    method: 'POST',
    body: members,
  });

export interface ProjectMemberChange extends OfMember {
  newPermission?: Server.Level;
  newAssignedByDefault?: boolean;
  /** Takes over the open tasks. */
  newMember?: Server.Id;
  replaceFrom?: Server.Day | null;
}
export const updateProjectMember = (
  rest: RestClient,
  { projectId, memberId, newPermission, newAssignedByDefault, newMember, replaceFrom }: ProjectMemberChange,
) =>
  rest.request<Server.Envelope<Server.ProjectMember, Server.TaskRow[]>>({
    url: path(PROJECTS_URL, value(projectId), 'members', value(memberId)),
    method: 'PATCH',
    body: {
      profileType: newPermission,
      assignedByDefault: newAssignedByDefault,
      member: newMember,
      replaceFrom,
    },
  });

export const removeProjectMember = (rest: RestClient, { projectId, memberId }: OfMember) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), 'members', value(memberId)),
    method: 'DELETE',
  });

export const fetchProjectMemberCalendar = (rest: RestClient, projectId: Server.Id, memberId: Server.Id) =>
  rest.request<Server.Envelope<Server.Member>>({
    url: path(PROJECTS_URL, value(projectId), 'members', value(memberId), 'calendar'),
  });

export const getProjectMemberTimelogs = (
  rest: RestClient,
  projectId: Server.Id,
  memberId: Server.Id,
  { start, finish }: { start?: Server.Day; finish?: Server.Day },
) =>
  rest.request<Server.Envelope<Server.AgendaTimelog[]>>({
    url: path(PROJECTS_URL, value(projectId), 'members', value(memberId), 'timelogs'),
    // A period has both ends or none.
    query: start && finish ? query({ start, finish }) : undefined,
  });

export const getProjectMembersCalendars = (
  rest: RestClient,
  projectId: Server.Id,
  members: readonly Server.Id[],
) =>
  rest.request<Server.Envelope<Server.Member[]>>({
    url: path(PROJECTS_URL, value(projectId), 'calendars'),
    method: 'POST',
    body: { members },
  });
