/*
 * Handles the buzzs of the signed-in user: those received, those sent, their attachments and the
 * saved filters of both lists. All addresses start at "me", so no user id is passed and the
 * client's token decides whose buzzs they are. A new buzz is posted to an address of its own and
 * comes back as a SentBuzz, the type that the sent list also holds. The filter functions are
 * written once and bound to either list, and the id of a saved filter can be used when a page is
 * read.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { Destination, SavedFile } from '@/platform/savedFile';
import { query } from './query';

/**
 * Shared by the received and the sent list. Paging values may be null as well as absent.
 */
interface BuzzPage {
  page?: number | null;
  pageSize?: number | null;
  /** Id of a saved filter. */
  filter?: Server.Id | number | null;
}

export const buzzs = {
  getOne: (rest: RestClient, buzzId: Server.Id) =>
    rest.request<Server.Envelope<Server.Buzz>>({ url: path('me', 'notifications', value(buzzId)) }),

  // The default {} lets a caller ask for a page with no arguments beyond the client. The || turns
  // a filter of 0, null or an empty id into undefined, so "no filter" has one form.
  getBulk: (rest: RestClient, { page, pageSize, filter }: BuzzPage = {}, abortSignal?: AbortSignal) =>
    rest.request<Server.Envelope<Server.Page<Server.Buzz>>>({
      url: path('me', 'notifications'),
      query: query({ page, page_size: pageSize, filter: filter || undefined }),
      abortSignal,
    }),

  // The ids are renamed for the body: membersIds to members, projectId to project, and so on.
  // Project, tasklist and task are independent and optional, so a buzz may go out with none of
  // them.
  create: (rest: RestClient, { membersIds, description, projectId, tasklistId, taskId }: NewBuzz) =>
    rest.request<Server.Envelope<Server.SentBuzz>>({
      url: path('me', 'buzz'),
      method: 'POST',
      body: { members: membersIds, description, project: projectId, tasklist: tasklistId, task: taskId },
    }),

  // seen can be set either way, so this also marks a buzz as unread again.
  update: (rest: RestClient, buzzId: Server.Id, { seen }: { seen: boolean }) =>
    rest.request<Server.Envelope<Server.Buzz>>({
      url: path('me', 'notifications', value(buzzId)),
      method: 'PATCH',
      body: { seen },
    }),

  // The body has the ids and no seen value, so unlike update it cannot choose between read and
  // unread.
  updateBulk: (rest: RestClient, buzzIds: readonly Server.Id[]) =>
    rest.request<void>({
      url: path('me', 'notifications', 'bulk-action'),
      method: 'PATCH',
      body: { buzz: buzzIds },
    }),

  delete: (rest: RestClient, buzzId: Server.Id) =>
    rest.request<void>({ url: path('me', 'notifications', value(buzzId)), method: 'DELETE' }),

  // Shares its address with updateBulk; the method alone tells the two apart. The ids travel in
  // the body of the DELETE.
  deleteBulk: (rest: RestClient, buzzIds: readonly Server.Id[]) =>
    rest.request<void>({
      url: path('me', 'notifications', 'bulk-action'),
      method: 'DELETE',
      body: { buzz: buzzIds },
    }),
};

/**
 * Only the recipients are required. This type is used above its declaration, which is fine because
 * types do not exist at run time.
 */
export interface NewBuzz {
  membersIds: readonly Server.Id[];
  description?: string;
  projectId?: Server.Id;
  tasklistId?: Server.Id;
  taskId?: Server.Id;
}

/**
 * Sent buzzs have their own branch of addresses and the type SentBuzz. There is no update here: a
 * sent buzz can be read or deleted.
 */
export const buzzsSent = {
  getOneSentBuzz: (rest: RestClient, buzzId: Server.Id) =>
    rest.request<Server.Envelope<Server.SentBuzz>>({
      url: path('me', 'notifications', 'sent', value(buzzId)),
    }),

  // The filter goes to query as given, and there is no abort signal, so a caller cannot cancel
  // this read as it can with getBulk.
  getSentBuzzs: (rest: RestClient, { page, pageSize, filter }: BuzzPage = {}) =>
    rest.request<Server.Envelope<Server.Page<Server.SentBuzz>>>({
      url: path('me', 'notifications', 'sent'),
      query: query({ page, page_size: pageSize, filter }),
    }),

  deleteSentBuzz: (rest: RestClient, buzzId: Server.Id) =>
    rest.request<void>({ url: path('me', 'notifications', 'sent', value(buzzId)), method: 'DELETE' }),

  // Puts the ids in the query string, whereas deleteBulk sends its ids in the body.
  deleteBulkSentBuzzs: (rest: RestClient, buzzIds: readonly Server.Id[] = []) =>
    rest.request<void>({
      url: path('me', 'notifications', 'sent'),
      query: query({ ids: buzzIds }),
      method: 'DELETE',
    }),
};

/**
 * Gives just the number, so a counter can be refreshed without loading a page of buzzs.
 */
export const getNotificationsUnseenCount = (rest: RestClient) =>
  rest.request<Server.Envelope<{ unseenCount: number }>>({
    url: path('me', 'notifications', 'unseen-count'),
  });

/**
 * Used for both reading and saving, so the two calls ask for the same file.
 */
const attachmentPath = (buzzId: Server.Id, attachmentId: Server.Id) =>
  path('me', 'notifications', value(buzzId), 'attachments', value(attachmentId));

/** Answers with the file itself. */
export const getNotificationAttachment = (rest: RestClient, buzzId: Server.Id, attachmentId: Server.Id) =>
  rest.request<Response>({ url: attachmentPath(buzzId, attachmentId), handleAutomaticallyJSON: false });

/**
 * With saveAs the client writes the file to the destination and answers with a SavedFile, where
 * getNotificationAttachment gives the raw Response for the caller to read.
 */
export const saveNotificationAttachment = (
  rest: RestClient,
  buzzId: Server.Id,
  attachmentId: Server.Id,
  saveAs: Destination,
) => rest.request<SavedFile>({ url: attachmentPath(buzzId, attachmentId), saveAs });

/**
 * Leaves out the id, which update takes separately as filterId; all other fields are optional.
 */
export type BuzzFilterFields = Partial<Omit<Server.BuzzFilter, 'id'>>;

/** The saved filters of one list of buzzes. */
const filtersOf = (list: 'notifications' | 'notifications/sent') => ({
  // The list name is captured from filtersOf, so callers pass only the client and never say which
  // list they mean.
  getAll: (rest: RestClient) =>
    rest.request<Server.Envelope<Server.BuzzFilter[]>>({ url: path('me', list, 'filters') }),

  getOne: (rest: RestClient, { filterId }: { filterId: Server.Id }) =>
    rest.request<Server.Envelope<Server.BuzzFilter>>({ url: path('me', list, 'filters', value(filterId)) }),

  create: (rest: RestClient, filter: BuzzFilterFields) =>
    rest.request<Server.Envelope<Server.BuzzFilter>>({
      url: path('me', list, 'filters'),
      method: 'POST',
      body: filter,
    }),

  // filterId is split off for the address, so the body has only the fields to change.
  update: (rest: RestClient, { filterId, ...filter }: { filterId: Server.Id } & BuzzFilterFields) =>
    rest.request<Server.Envelope<Server.BuzzFilter>>({
      url: path('me', list, 'filters', value(filterId)),
      method: 'PATCH',
      body: filter,
    }),

  delete: (rest: RestClient, { filterId }: { filterId: Server.Id }) =>
    rest.request<void>({ url: path('me', list, 'filters', value(filterId)), method: 'DELETE' }),
});

/**
 * Bound to the filters of received buzzs; the id of one of these is what buzzs.getBulk takes as
 * filter.
 */
export const notificationFilters = filtersOf('notifications');
/**
 * The same five functions, one level deeper under "sent". Its ids belong with
 * buzzsSent.getSentBuzzs and should not be mixed with those of the received list.
 */
export const notificationSentBuzzFilters = filtersOf('notifications/sent');
