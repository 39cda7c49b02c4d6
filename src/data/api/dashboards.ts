/*
 * Builds the requests for two dashboards that live side by side, `dashboard/personal` and
 * `dashboard/custom`. Both offer reading the whole board or one widget, and adding, changing and
 * removing a widget by its id. Widgets of the custom board are created from a widget type and
 * narrowed by project, member, tag or colour; `getWidgetTypes` reads the types and filters. Paging
 * values go into the query string, other fields into the body.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { query } from './query';

/** A page of a widget's tasks. */
interface WidgetPage {
  page?: number | null;
  size?: number | null;
}

/**
 * The empty default lets callers leave out paging altogether; destructuring undefined would
 * otherwise throw. The same page and size are sent for the whole board, not per widget.
 */
export const getPersonalDashboard = (rest: RestClient, { page, size }: WidgetPage = {}) =>
  rest.request<Server.Envelope<{ widgets: Server.PersonalWidget[] }>>({
    url: path('dashboard', 'personal'),
    query: query({ page, size }),
  });

export const getPersonalDashboardItem = (
  rest: RestClient,
  itemId: Server.Id,
  { page, size }: WidgetPage = {},
) =>
  rest.request<Server.Envelope<Server.PersonalWidget>>({
    url: path('dashboard', 'personal', value(itemId)),
    query: query({ page, size }),
  });

/**
 * The id is sent as `widget`. Later calls on the same board put an item id in the path instead.
 */
export const postPersonalDashboardItem = (
  rest: RestClient,
  { personalDashboardItem, position }: { personalDashboardItem: Server.Id; position?: number },
) =>
  rest.request<Server.Envelope<Server.PersonalWidget>>({
    url: path('dashboard', 'personal'),
    method: 'POST',
    body: { widget: personalDashboardItem, position },
  });

/**
 * Position and ordering can be changed separately, since either may be left undefined.
 */
export const patchPersonalDashboardItem = (
  rest: RestClient,
  itemId: Server.Id,
  { position, orderBy }: { position?: number; orderBy?: string },
) =>
  rest.request<Server.Envelope<Server.PersonalWidget>>({
    url: path('dashboard', 'personal', value(itemId)),
    method: 'PATCH',
    body: { position, orderBy },
  });

export const deletePersonalDashboardItem = (rest: RestClient, itemId: Server.Id) =>
  rest.request<void>({ url: path('dashboard', 'personal', value(itemId)), method: 'DELETE' });

export const getCustomDashboard = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.CustomWidget[]>>({ url: path('dashboard', 'custom') });

export const getCustomDashboardItem = (
  rest: RestClient,
  itemId: Server.Id,
  { page, size }: WidgetPage = {},
) =>
  rest.request<Server.Envelope<Server.CustomWidget>>({
    url: path('dashboard', 'custom', value(itemId)),
    query: query({ page, size }),
  });

/**
 * Answers with types and filters together in one object, so one call serves both.
 */
export const getWidgetTypes = (rest: RestClient) =>
  rest.request<Server.Envelope<{ widgets: Server.WidgetType[]; filters: Server.WidgetFilter[] }>>({
    url: path('dashboard', 'widgets'),
  });

/**
 * A field can be left undefined or set to null, and both reach the body as given. Keep the two
 * apart in callers, since nothing here turns one into the other.
 */
export interface CustomWidgetFields {
  projectId?: Server.Id | null;
  memberId?: Server.Id | null;
  tagId?: Server.Id | null;
  color?: Server.Color | null;
}
/**
 * The ids lose their suffix in the body: `widgetTypeId` becomes `widget`, `memberId` becomes
 * `member`, and so on. No position can be given here; `patchCustomDashboardItem` accepts one.
 */
export const postCustomDashboardItem = (
  rest: RestClient,
  { widgetTypeId, projectId, memberId, tagId, color }: CustomWidgetFields & { widgetTypeId: Server.Id },
) =>
  rest.request<Server.Envelope<Server.CustomWidget>>({
    url: path('dashboard', 'custom'),
    method: 'POST',
    body: { widget: widgetTypeId, member: memberId, tag: tagId, project: projectId, color },
  });

/**
 * The widget type isn't among the fields, so a widget's type can't be changed through this call.
 */
export const patchCustomDashboardItem = (
  rest: RestClient,
  {
    dashboardItemId,
    projectId,
    memberId,
    tagId,
    color,
    position,
  }: CustomWidgetFields & { dashboardItemId: Server.Id; position?: number },
) =>
  rest.request<Server.Envelope<Server.CustomWidget>>({
    url: path('dashboard', 'custom', value(dashboardItemId)),
    method: 'PATCH',
    body: { member: memberId, tag: tagId, project: projectId, color, position },
  });

export const deleteCustomDashboardItem = (rest: RestClient, itemId: Server.Id) =>
  rest.request<void>({ url: path('dashboard', 'custom', value(itemId)), method: 'DELETE' });
