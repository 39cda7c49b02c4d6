/*
 * Reads the accounts and changes what holds for a whole account: settings, weekly calendar, off
 * days and imports of projects. Calendar and off day changes are requests apart from those that
 * apply them to all projects, so a caller who wants both makes two calls. Imports send a multipart
 * form, where the other calls with a body send a plain object.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { form } from './body';
import { ACCOUNTS_URL } from './segments';

export const getAccounts = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Account[]>>({ url: path(ACCOUNTS_URL) });

/**
 * The settings go out at the top level of the body, though an Account holds them under its
 * settings property.
 */
export const patchAccount = (
  rest: RestClient,
  { accountId, ...settings }: { accountId: Server.Id } & Partial<Server.Account['settings']>,
) =>
  rest.request<Server.Envelope<Server.Account>>({
    url: path(ACCOUNTS_URL, value(accountId)),
    method: 'PATCH',
    body: settings,
  });

/**
 * Changes one weekday, named in the address; the body has only its timeblocks.
 */
export const patchAccountCalendar = (
  rest: RestClient,
  { accountId, weekday, timeblocks }: { accountId: Server.Id } & Server.CalendarDay,
) =>
  rest.request<Server.Envelope<Server.CalendarDay>>({
    url: path(ACCOUNTS_URL, value(accountId), 'calendar', value(weekday)),
    method: 'PATCH',
    body: { timeblocks },
  });

/**
 * Sends no timeblocks, so a changed day has to be saved with patchAccountCalendar before this
 * call.
 */
export const postAccountCalendarApplyToAllProjects = (
  rest: RestClient,
  { accountId }: { accountId: Server.Id },
) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'calendar', 'apply_to_all_projects'),
    method: 'POST',
  });

/**
 * An off day of an account has no id of its own here: the date is its key, sent in the body now
 * and in the address by deleteAccountOffDay.
 */
export const postAccountOffDay = (rest: RestClient, accountId: Server.Id, { date }: { date: Server.Day }) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'offdays'),
    method: 'POST',
    body: { date },
  });

export const deleteAccountOffDay = (rest: RestClient, accountId: Server.Id, date: Server.Day) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'offdays', value(date)),
    method: 'DELETE',
  });

export const applyOffDayToAllProjects = (rest: RestClient, accountId: Server.Id) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'apply_offday_to_all_projects'),
    method: 'POST',
  });

/**
 * Sends a file by POST, despite its name. The form helper skips undefined, so without a file the
 * form is empty.
 */
export const getProjectsImport = (rest: RestClient, accountId: Server.Id, { file }: { file?: PickedFile }) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'projects', 'import'),
    method: 'POST',
    body: form({ import_file: file }),
    isFormData: true,
    isLongWork: true,
  });

export interface PlannerImport {
  file?: PickedFile;
  checkMembers: boolean;
  profileType: Server.Level;
}
/**
 * A checkMembers of false still reaches the form as the text "false", since form skips only
 * undefined, null and empty strings. Without a file the other two values are left out too, and an
 * empty form is sent.
 */
export const getPlannerImport = (
  rest: RestClient,
  accountId: Server.Id,
  { file, checkMembers, profileType }: PlannerImport,
) =>
  rest.request<void>({
    url: path(ACCOUNTS_URL, value(accountId), 'projects', 'import-planner'),
    method: 'POST',
    body: form(file ? { import_file: file, check_members: checkMembers, profile_type: profileType } : {}),
    isFormData: true,
    isLongWork: true,
  });
