/*
 * Builds the requests for tasks themselves: reading a page or a single task, creating, patching,
 * deleting, and smaller ones for history, seen marks and workflow. Creating and patching translate
 * the caller's names into those of the body. Creating lets unknown fields through, while patching
 * sends only names that are listed here, so a new patch field has to be added to a list as well as
 * to a type.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type { PageRequest } from '@/data/manager/requestAllPages';
import type * as Server from '@/data/model/server';
import { type CustomFieldChange, pick } from './body';
import { filterQuery, type QueryValues, query } from './query';
import { PROJECTS_URL } from './segments';
import { type OfTask, taskPath } from './sharedPaths';

/**
 * Fetches the single page that urlFilters describes; the argument extends PageRequest. The signal
 * is separate, so a caller can give up the request.
 */
export const getTasks = (
  { restClient, projectId, urlFilters }: PageRequest<QueryValues> & { projectId: Server.Id },
  abortSignal?: AbortSignal,
) =>
  restClient.request<Server.Envelope<Server.Page<Server.TaskRow>, Server.TaskMaps>>({
    url: path(PROJECTS_URL, value(projectId), 'tasks'),
    query: filterQuery(urlFilters),
    abortSignal,
  });

export const getTask = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<Server.Envelope<Server.Task>>({ url: taskPath(projectId, taskId) });

export interface NewTask {
  projectId: Server.Id;
  tasklistId?: Server.Id;
  taskName?: string;
  /** The task to copy. */
  duplicateTaskId?: Server.Id;
  /** Anything else that the new task starts with goes along under its own name. */
  [field: string]: unknown;
}
/**
 * The remaining fields are spread last, so they win over the renamed ones: { taskName: "Dry",
 * name: "Wet" } would send name "Wet". The id in the body is that of the task to copy.
 */
export const createNewTask = (
  rest: RestClient,
  { projectId, tasklistId, taskName, duplicateTaskId, ...fields }: NewTask,
) =>
  rest.request<Server.Envelope<Server.Task, Server.TaskRow[]>>({
    url: path(PROJECTS_URL, value(projectId), 'tasks'),
    method: 'POST',
    body: { name: taskName, tasklist: tasklistId, id: duplicateTaskId, ...fields },
  });

/**
 * Serves twice: as const lets TaskPatchFields derive its keys from this list, and patchTask picks
 * the same keys at run time. One added name therefore covers both.
 */
const taskFields = [
  'isAnytime',
  'isMilestone',
  'isAnchor',
  'isImportant',
  'isConfidential',
  'ganttPosition',
  'tasklistPosition',
  'tasklist',
  'planningMode',
  'reminderOffset',
  'userReminderOffset',
  'reminderDate',
  'userReminderDate',
  'timeUnit',
  'globalEstimation',
  'estimated',
  'achieved',
  'remaining',
  'ganttWhatPosition',
] as const;
/**
 * Used only at run time. The types of these fields come from Server.TaskPricing, so a price added
 * there is not sent until it is listed here too.
 */
const pricingFields = [
  'initialRevenue',
  'initialFixedRevenue',
  'initialCost',
  'initialFixedCost',
  'plannedRevenue',
  'plannedFixedRevenue',
  'plannedCost',
  'plannedFixedCost',
  'achievedRevenue',
  'achievedFixedRevenue',
  'achievedCost',
  'achievedFixedCost',
] as const;
/**
 * The fields declared in the body below need separate care in patchTask: four are renamed there,
 * and workflow is named in the call to pick.
 */
export interface TaskPatchFields
  extends Partial<Pick<Server.Task, (typeof taskFields)[number]>>,
    Partial<Server.TaskPricing>,
    CustomFieldChange {
  newTaskName?: string;
  newTaskDescription?: string;
  completionRate?: number;
  newProjectId?: Server.Id;
  workflow?: Server.Id | null;
}
/**
 * Renames four fields and picks the others by name. With { completionRate: 100 } the body has
 * completion 100. newProjectId is sent as project, while projectId in the path remains the task's
 * present project.
 */
export const patchTask = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  fields: TaskPatchFields,
) =>
  rest.request<Server.Receipt<Server.Task>>({
    url: taskPath(projectId, taskId),
    method: 'PATCH',
    body: {
      name: fields.newTaskName,
      description: fields.newTaskDescription,
      completion: fields.completionRate,
      project: fields.newProjectId,
      ...pick(fields, [...taskFields, ...pricingFields, 'customField', 'customValues', 'workflow']),
    },
  });

/**
 * Patches the same path as patchTask, but answers with task rows beside the task. recurringRule is
 * required and may be null, so a caller has to state it either way.
 */
export const patchRecurringRuleTask = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { recurringRule, runBlank }: { recurringRule: string | null; runBlank?: boolean },
) =>
  rest.request<Server.Envelope<Server.Task, Server.TaskRow[]>>({
    url: taskPath(projectId, taskId),
    method: 'PATCH',
    body: { recurringRule, runBlank },
  });

export const deleteTask = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: taskPath(projectId, taskId), method: 'DELETE' });

export const notifyTask = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'notify'), method: 'POST' });

/**
 * The body is the bare array of section names, not an object around it.
 */
export const updateSeenTask = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  sectionNames: readonly Server.Section[],
) =>
  rest.request<Server.Envelope<Server.LastSeen>>({
    url: path(taskPath(projectId, taskId), 'seen'),
    method: 'PATCH',
    body: sectionNames,
  });

export interface HistoryPage extends OfTask {
  page?: number | null;
  pageSize?: number | null;
}
/**
 * pageSize becomes page_size in the query. Both paging values may be missing or null and are
 * handed to query as they are.
 */
export const getTaskHistory = (rest: RestClient, { projectId, taskId, page, pageSize }: HistoryPage) =>
  rest.request<Server.Envelope<Server.Page<Server.HistoryEvent>>>({
    url: path(taskPath(projectId, taskId), 'history'),
    query: query({ page, page_size: pageSize }),
  });

/**
 * Uses POST although the task already exists, and passes the body through unchanged.
 */
export const updateTaskWorkflowState = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  body: object,
) =>
  rest.request<Server.Envelope<Server.Task>>({
    url: path(taskPath(projectId, taskId), 'state'),
    method: 'POST',
    body,
  });

/**
 * Differs from updateTaskWorkflowState only in the last part of the path; here too the caller
 * decides the shape of the body.
 */
export const updateTaskWorkflowTransition = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  body: object,
) =>
  rest.request<Server.Envelope<Server.Task>>({
    url: path(taskPath(projectId, taskId), 'transition'),
    method: 'POST',
    body,
  });
