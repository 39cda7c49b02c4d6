/*
 * Builds the requests for the time logged on a task, read for the task as a whole and written for
 * one member at a time. The writes start from a shared member path. Creating, updating and
 * dispatching also pass their fields through extractTimelogFlags, which splits them into a query
 * and a body, while changing the unit and moving send small fixed bodies without flags.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { type OfTask, taskPath } from './sharedPaths';

/**
 * Places the member between the task and its timelogs. The fixed words dispatch, update-unit and
 * move, or the id of a timelog, come directly after it.
 */
const memberTimelogsPath = (projectId: Server.Id, taskId: Server.Id, memberId: Server.Id) =>
  path(taskPath(projectId, taskId), 'members', value(memberId), 'timelogs');

/**
 * The two flags are named because they may leave the body; other fields pass through under their
 * own names. With { onlyProject: true, onlySections: false, note: "x" }, only_project goes to the
 * query as true and only_sections is undefined there, while the body keeps note and onlySections
 * false and has onlyProject undefined.
 */
interface TimelogFields {
  onlyProject?: boolean;
  onlySections?: boolean;
  [field: string]: unknown;
}

/** A flag that is set travels in the query; otherwise it stays where it is. */
const extractTimelogFlags = ({ onlyProject, onlySections, ...timelog }: TimelogFields) => ({
  query: query({ only_project: onlyProject || undefined, only_sections: onlySections || undefined }),
  body: {
    ...timelog,
    onlyProject: onlyProject ? undefined : onlyProject,
    onlySections: onlySections ? undefined : onlySections,
  },
});

export const getTaskTimelogs = (rest: RestClient, { projectId, taskId }: OfTask, abortSignal?: AbortSignal) =>
  rest.request<Server.Envelope<Server.Timelog[]>>({
    url: path(taskPath(projectId, taskId), 'timelogs'),
    abortSignal,
  });

/**
 * The spread supplies both query and body, so neither may be set again after it without
 * overwriting the split. Occupancy rates come as the second part of the envelope.
 */
export const createTaskMemberTimelog = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  timelog: TimelogFields,
) =>
  rest.request<Server.Envelope<Server.MemberTimelog, Server.OccupancyRates>>({
    url: memberTimelogsPath(projectId, taskId, memberId),
    method: 'POST',
    ...extractTimelogFlags(timelog),
  });

/** Takes the day of a timelog in place of an id that the service has not given yet. */
export const updateTaskMemberTimelog = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  timelogId: Server.Id | Server.Day,
  timelog: TimelogFields,
) =>
  rest.request<Server.Receipt<Server.MemberTimelog, Server.OccupancyRates>>({
    url: path(memberTimelogsPath(projectId, taskId, memberId), value(timelogId)),
    method: 'PATCH',
    ...extractTimelogFlags(timelog),
  });

/**
 * Holds a list of dispatched timelogs with the occupancy rates. The globalTimelog beside them can
 * be absent or null, so test for both.
 */
export type DispatchAnswer = Server.Envelope<
  Server.DispatchedTimelog[],
  Server.OccupancyRates,
  { globalTimelog?: Server.MemberTimelog | null }
>;

/**
 * Takes the same fields and flags as creating a timelog, but answers with a list instead of one
 * entry.
 */
export const dispatchTaskMemberTimelog = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  timelog: TimelogFields,
) =>
  rest.request<DispatchAnswer>({
    url: path(memberTimelogsPath(projectId, taskId, memberId), 'dispatch'),
    method: 'POST',
    ...extractTimelogFlags(timelog),
  });

/**
 * Names no timelog: the unit is sent for the member on this task, and the answer is an array of
 * timelogs.
 */
export const updateTaskMemberTimelogUnit = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  body: { unit: Server.TimeUnit },
) =>
  rest.request<Server.Envelope<Server.MemberTimelog[]>>({
    url: path(memberTimelogsPath(projectId, taskId, memberId), 'update-unit'),
    method: 'PATCH',
    body,
  });

/**
 * Identifies the entry by its day, not by an id. The two days are adjacent arguments of the same
 * type, so swapping them goes unnoticed by the compiler.
 */
export const moveTaskTimelog = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  fromDate: Server.Day,
  toDate: Server.Day,
) =>
  rest.request<Server.Envelope<Server.AgendaTimelog[], { tasks?: Server.TaskRow[] }>>({
    url: path(memberTimelogsPath(projectId, taskId, memberId), 'move'),
    method: 'PATCH',
    body: { fromDate, toDate },
  });

/** Answers with the member's new global timelog when the old one was removed. */
export const removeTaskMemberTimelog = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  memberId: Server.Id,
  timelogId: Server.Id,
) =>
  rest.request<Server.Envelope<Server.MemberTimelog | null, Server.OccupancyRates> | undefined>({
    url: path(memberTimelogsPath(projectId, taskId, memberId), value(timelogId)),
    method: 'DELETE',
  });
