/*
 * Builds the requests that set or clear the start, finish, duration and timeblock of a task. Each
 * of the four has its own path below the task, with PATCH to set it and DELETE to clear it.
 * Setting answers with a PlanAnswer, while clearing is typed to give nothing back.
 */
import { path } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { taskPath } from './sharedPaths';

/**
 * Adds an optional tasksSchedulingGap to the usual receipt for a task. Callers must cope with its
 * absence.
 */
export type PlanAnswer = Server.Receipt<Server.Task, never, { tasksSchedulingGap?: Server.TaskScheduling[] }>;

/**
 * The timeslot is unpacked, so further properties on the caller's object stay out of the body.
 * isAnytime is a separate last argument and is passed on as given, which keeps undefined, null and
 * false distinct up to the request.
 */
export const updateTaskStart = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { date, offset, unit }: Server.Timeslot,
  isAnytime?: boolean | null,
) =>
  rest.request<PlanAnswer>({
    url: path(taskPath(projectId, taskId), 'start'),
    method: 'PATCH',
    body: { date, offset, unit, isAnytime },
  });

export const deleteTaskStart = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'start'), method: 'DELETE' });

/**
 * Takes the same arguments as updateTaskStart; only the last part of the path differs.
 */
export const updateTaskFinish = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { date, offset, unit }: Server.Timeslot,
  isAnytime?: boolean | null,
) =>
  rest.request<PlanAnswer>({
    url: path(taskPath(projectId, taskId), 'finish'),
    method: 'PATCH',
    body: { date, offset, unit, isAnytime },
  });

export const deleteTaskFinish = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'finish'), method: 'DELETE' });

/**
 * Carries a length and a unit but no date, so it cannot place the task in time by itself.
 */
export const updateTaskDuration = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { length, unit }: { length: number; unit?: Server.TimeUnit },
  isAnytime?: boolean | null,
) =>
  rest.request<PlanAnswer>({
    url: path(taskPath(projectId, taskId), 'duration'),
    method: 'PATCH',
    body: { length, unit, isAnytime },
  });

export const deleteTaskDuration = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'duration'), method: 'DELETE' });

/**
 * Sends date, offset and length in one request, with a single unit beside them.
 */
export const updateTaskTimeblock = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { date, offset, length, unit }: Server.Timeslot & { length: number },
  isAnytime?: boolean | null,
) =>
  rest.request<PlanAnswer>({
    url: path(taskPath(projectId, taskId), 'timeblock'),
    method: 'PATCH',
    body: { date, offset, length, unit, isAnytime },
  });

export const deleteTaskTimeblock = (rest: RestClient, projectId: Server.Id, taskId: Server.Id) =>
  rest.request<void>({ url: path(taskPath(projectId, taskId), 'timeblock'), method: 'DELETE' });
