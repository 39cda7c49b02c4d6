/*
 * Builds the requests for the widgets of the global dashboard, from listing to removal. Creating
 * and changing share `bodyOf`, which translates the caller's field names into those of the
 * request. One read goes through `me/dashboard/global` instead of `dashboard/global`, although it
 * takes an item id and answers with the same widget type.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';

/**
 * The project ids are sent as the query parameter `ids`. The argument may be left out entirely, or
 * its `projectIds` may be null.
 */
export const getGlobalDashboardItems = (
  rest: RestClient,
  { projectIds }: { projectIds?: readonly Server.Id[] | null } = {},
) =>
  rest.request<Server.Envelope<Server.GlobalWidget[]>>({
    url: path('dashboard', 'global'),
    query: query({ ids: projectIds }),
  });

export const getGlobalDashboardItem = (rest: RestClient, itemId: Server.Id) =>
  rest.request<Server.Envelope<Server.GlobalWidget>>({ url: path('dashboard', 'global', value(itemId)) });

export const getGlobalDashboardProject = (rest: RestClient, itemId: Server.Id) =>
  rest.request<Server.Envelope<Server.GlobalWidget>>({
    url: path('me', 'dashboard', 'global', value(itemId)),
  });

export interface GlobalWidgetFields {
  name?: string;
  projectsIds?: readonly Server.Id[];
  membersIds?: readonly Server.Id[];
  tagsIds?: readonly Server.Id[];
  position?: number;
}
/**
 * Renames the id lists, so `{ membersIds: ['a'] }` yields `members: ['a']`. The other keys are
 * still present but undefined, which lets the same function serve partial updates.
 */
const bodyOf = ({ name, projectsIds, membersIds, tagsIds, position }: GlobalWidgetFields) => ({
  name,
  members: membersIds,
  tags: tagsIds,
  projects: projectsIds,
  position,
});

export const postGlobalDashboardItem = (rest: RestClient, fields: GlobalWidgetFields) =>
  rest.request<Server.Envelope<Server.GlobalWidget>>({
    url: path('dashboard', 'global'),
    method: 'POST',
    body: bodyOf(fields),
  });

/**
 * `dashboardItemId` is split off for the path; `bodyOf` gets the remaining fields.
 */
export const patchGlobalDashboardItem = (
  rest: RestClient,
  { dashboardItemId, ...fields }: GlobalWidgetFields & { dashboardItemId: Server.Id },
) =>
  rest.request<Server.Envelope<Server.GlobalWidget>>({
    url: path('dashboard', 'global', value(dashboardItemId)),
    method: 'PATCH',
    body: bodyOf(fields),
  });

export const deleteGlobalDashboardItem = (rest: RestClient, itemId: Server.Id) =>
  rest.request<void>({ url: path('dashboard', 'global', value(itemId)), method: 'DELETE' });
