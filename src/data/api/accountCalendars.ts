/*
 * Turns questions about a member's working calendar, off days and logged time into requests for
 * the RestClient that the caller passes in. The functions keep no state and return what the client
 * returns. Their addresses start from the member's own path, except for the calendars of several
 * members at once, which belong to the account. An off day is created under the member's calendar
 * and is later changed or removed by its own id.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';
import { ACCOUNTS_URL } from './segments';
import { accountMemberPath } from './sharedPaths';

/**
 * Both ends are required for a new off day. A change takes a Partial of this type, so there each
 * end may be left out.
 */
export interface OffDayFields {
  start: Server.Timeslot;
  finish: Server.Timeslot;
  description?: string;
}

/**
 * Reads by POST, because the list of member ids travels in the body. The answer holds Member
 * records, not bare calendars.
 */
export const getAccountMembersCalendars = (
  rest: RestClient,
  accountId: Server.Id,
  members: readonly Server.Id[],
) =>
  rest.request<Server.Envelope<Server.Member[]>>({
    url: path(ACCOUNTS_URL, value(accountId), 'calendars'),
    method: 'POST',
    body: { members },
  });

export const getAccountMemberCalendar = (rest: RestClient, accountId: Server.Id, memberId: Server.Id) =>
  rest.request<Server.Envelope<Server.Member>>({
    url: path(accountMemberPath(accountId, memberId), 'calendar'),
  });

/**
 * The weekday goes into the address and the body has the timeblocks alone, so one call changes one
 * weekday. A whole week takes one call for each day.
 */
export const patchMemberCalendar = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  { weekday, timeblocks }: Server.CalendarDay,
) =>
  rest.request<Server.Envelope<Server.CalendarDay>>({
    url: path(accountMemberPath(accountId, memberId), 'calendar', value(weekday)),
    method: 'PATCH',
    body: { timeblocks },
  });

/**
 * isVirtualMember is accepted at creation only; patchMemberOffDay has no such parameter.
 */
export const postMemberOffDay = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  { start, finish, description, isVirtualMember }: OffDayFields & { isVirtualMember?: boolean },
) =>
  rest.request<Server.Envelope<Server.OffPeriod>>({
    url: path(accountMemberPath(accountId, memberId), 'calendar', 'timeblocks'),
    method: 'POST',
    body: { start, finish, description, isVirtualMember },
  });

/**
 * The three fields are copied by name, so one that the caller leaves out enters the body as
 * undefined, and nothing else from the object gets through.
 */
export const patchMemberOffDay = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  offDayId: Server.Id,
  { start, finish, description }: Partial<OffDayFields>,
) =>
  rest.request<Server.Envelope<Server.OffPeriod>>({
    url: path(accountMemberPath(accountId, memberId), 'calendar', 'timeblocks', value(offDayId)),
    method: 'PATCH',
    body: { start, finish, description },
  });

export const deleteMemberOffDay = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  offDayId: Server.Id,
) =>
  rest.request<void>({
    url: path(accountMemberPath(accountId, memberId), 'calendar', 'timeblocks', value(offDayId)),
    method: 'DELETE',
  });

export interface TimelogPeriod {
  start?: Server.Day;
  finish?: Server.Day;
  queryView?: string;
}
/**
 * The spread adds the two ends only if both are truthy. A start without a finish therefore yields
 * neither, and the request carries at most query_view. An empty queryView becomes undefined.
 */
export const getAccountMemberTimelogs = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  { start, finish, queryView }: TimelogPeriod,
) =>
  rest.request<
    Server.Envelope<Server.AgendaTimelog[], { projects?: Server.ProjectCalendar[]; tasks?: Server.TaskRow[] }>
  >({
    url: path(accountMemberPath(accountId, memberId), 'timelogs'),
    // A period has both ends or none.
    query: query({ ...(start && finish && { start, finish }), query_view: queryView || undefined }),
  });

/**
 * Unlike TimelogPeriod, the ends may be null here.
 */
export interface CalendarExport {
  start?: Server.Day | null;
  finish?: Server.Day | null;
  /** What the calendar shows of each task. */
  options?: readonly string[];
}
/**
 * Each end is handed to query as it is, without the pairing that getAccountMemberTimelogs does.
 * The options are a separate second argument, as they are a plain list of words and not named
 * values. The export comes back as one string inside the envelope.
 */
export const getAccountCalendarExport = (
  rest: RestClient,
  accountId: Server.Id,
  memberId: Server.Id,
  { start, finish, options }: CalendarExport,
) =>
  rest.request<Server.Envelope<string>>({
    url: path(accountMemberPath(accountId, memberId), 'timelogs', 'export-ical'),
    query: query({ start, finish }, options),
    isLongWork: true,
  });
