import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { type CustomFieldChange, pick } from './body';
import { filterQuery, type QueryValues, query } from './query';
import { ACCOUNTS_URL, CONNECTORS_URL, PROJECTS_URL } from './segments';

export const getProjects = (
  rest: RestClient,
  { projectIds, folderId }: { projectIds?: readonly Server.Id[] | null; folderId?: Server.Id | null },
  abortSignal?: AbortSignal,
) =>
  rest.request<Server.Envelope<Server.Project[], { members?: Server.ProjectMember[] }>>({
    url: path(PROJECTS_URL),
    query: query({ ids: projectIds, folder_id: folderId }),
    abortSignal,
  });

export const getProject = (rest: RestClient, projectId: Server.Id, abortSignal?: AbortSignal) =>
  rest.request<Server.Envelope<Server.Project>>({ url: path(PROJECTS_URL, value(projectId)), abortSignal });

export const getFilteredProjects = (rest: RestClient, filters: QueryValues, abortSignal?: AbortSignal) =>
  rest.request<Server.Envelope<Server.Project[]>>({
    url: path(PROJECTS_URL, 'filtered'),
    query: filterQuery(filters),
    method: 'POST',
    abortSignal,
  });

export interface NewProject {
  accountId: Server.Id;
  projectName: string;
  timezone?: string;
  isPro?: boolean;
  color?: Server.Color;
  duplicateProjectId?: Server.Id;
  createFromTemplateId?: Server.Id;
}
export const createProject = (
  rest: RestClient,
  { accountId, projectName, timezone, isPro, color, duplicateProjectId, createFromTemplateId }: NewProject,
) =>
  rest.request<
    Server.Envelope<
      Server.Project & { tasklists: [Server.Tasklist, ...Server.Tasklist[]] },
      never,
      { localStorageData?: Server.LocalStorageData }
    >
  >({
    url: path(ACCOUNTS_URL, value(accountId), PROJECTS_URL),
    method: 'POST',
    body: {
      name: projectName,
      timezone,
      isPro,
      color,
      id: duplicateProjectId,
      template: createFromTemplateId,
    },
    isLongWork: true,
  });

const projectFields = [
  'timezone',
  'isPro',
  'assignTaskCreator',
  'defaultUnit',
  'defaultPlanToday',
  'defaultTimelogUnit',
  'defaultReminderOffset',
  'defaultUserReminderOffset',
  'taskCustomFields',
  'timelogCustomFields',
  'isSchedulingLocked',
  'iconUrl',
  'displayIcon',
  'allowCreateTaskReadonly',
  'allowCreateTaskLimitedReadonly',
] as const;
export interface ProjectPatchFields
  extends Partial<Pick<Server.Project, (typeof projectFields)[number]>>,
    CustomFieldChange {
  editedProjectName?: string;
  metadata?: Server.MetadataChange;
  /** False archives the project. */
  isActive?: boolean;
  /** Of the custom field. */
  isVisible?: boolean;
}
export const patchProject = (
  rest: RestClient,
  accountId: Server.Id,
  projectId: Server.Id,
  fields: ProjectPatchFields,
) =>
  rest.request<Server.Envelope<Server.Project>>({
    url: path(ACCOUNTS_URL, value(accountId), PROJECTS_URL, value(projectId)),
    method: 'PATCH',
    body: {
      name: fields.editedProjectName,
      ...pick(fields, ['isActive', ...projectFields, 'metadata', 'customField', 'customValues', 'isVisible']),
    },
  });

export const deleteProject = (rest: RestClient, accountId: Server.Id, projectId: Server.Id) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), PROJECTS_URL, value(projectId)),
    method: 'DELETE',
  });

const copiedParts = [
  'withComments',
  'withLabels',
  'withMembers',
  'withMemberAttributes',
  'withCustomValues',
  'withMembersPermissions',
  'withAllMembers',
  'withAttachments',
] as const;
export type ProjectCopy = { [Part in (typeof copiedParts)[number]]?: boolean } & {
  projectId: Server.Id;
  projectName: string;
  color?: Server.Color;
};
export const duplicateProject = (rest: RestClient, { projectId, projectName, color, ...copy }: ProjectCopy) =>
  rest.request<Server.Envelope<Server.Project>>({
    url: path(PROJECTS_URL, value(projectId), 'duplicate'),
    method: 'POST',
    body: { newName: projectName, ...pick(copy, copiedParts), color },
    isLongWork: true,
  });

export interface ProjectMove {
  daysCount: number;
  /** The chosen date is the project's first day, not its last. */
  moveStart: boolean;
  deadline: Server.Day;
}
export const moveProject = (
  rest: RestClient,
  projectId: Server.Id,
  { daysCount, moveStart, deadline }: ProjectMove,
) =>
  rest.request<Server.Envelope<{ tasks?: Server.TaskRow[] }>>({
    url: path(PROJECTS_URL, value(projectId), 'gantt'),
    method: 'PATCH',
    body: { daysCount, moveStart, deadline },
    isLongWork: true,
  });

export const getProjectTasksCount = (rest: RestClient, projectId: Server.Id) =>
  rest.request<Server.Envelope<{ count?: number; taskCount?: number; taskDoneCount?: number }>>({
    url: path(PROJECTS_URL, value(projectId), 'tasks-count'),
  });

export const exportProject = (
  rest: RestClient,
  projectId: Server.Id,
  { providerId }: { providerId: Server.Id },
) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), CONNECTORS_URL),
    method: 'POST',
    body: { provider: providerId },
    isLongWork: true,
  });

export const removeProjectExport = (
  rest: RestClient,
  projectId: Server.Id,
  { providerId }: { providerId: Server.Id },
) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), CONNECTORS_URL, value(providerId)),
    method: 'DELETE',
  });
