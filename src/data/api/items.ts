/*
 * Builds the requests for the items of a user's sidebar, where folders and projects are arranged
 * in a tree. Items are moved, renamed, recoloured and archived through the single `patchItem`,
 * while `deleteItem` removes one.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';

export const fetchItems = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.SidebarItem[]>>({ url: path('me', 'sidebar', 'items') });

/** Makes a folder around a project. */
export const postItem = (rest: RestClient, { name, project }: { name: string; project: Server.Id }) =>
  rest.request<Server.Envelope<Server.SidebarItem>>({
    url: path('me', 'sidebar', 'items'),
    method: 'POST',
    body: { name, project },
  });

/**
 * The fields are independent, and a caller sets just those it wants to change.
 */
interface ItemFields {
  /** Null is the top level. */
  parent?: Server.Id | null;
  position?: number;
  name?: string;
  color?: Server.Color;
  /** False archives. */
  isActive?: boolean;
}
/**
 * Leave `parent` undefined to keep an item where it is, because null asks for the top level.
 */
export const patchItem = (
  rest: RestClient,
  itemId: Server.Id,
  { parent, position, name, color, isActive }: ItemFields,
) =>
  rest.request<Server.Envelope<Server.SidebarItem>>({
    url: path('me', 'sidebar', 'items', value(itemId)),
    method: 'PATCH',
    body: { parent, position, name, color, isActive },
  });

export const deleteItem = (rest: RestClient, itemId: Server.Id) =>
  rest.request<void>({ url: path('me', 'sidebar', 'items', value(itemId)), method: 'DELETE' });

/**
 * Answers with the two counters alone, so the result can't replace a whole sidebar item.
 */
export const getItemTasksCount = (rest: RestClient, itemId: Server.Id) =>
  rest.request<Server.Envelope<Pick<Server.SidebarItem, 'taskCount' | 'taskDoneCount'>>>({
    url: path('me', 'sidebar', 'items', value(itemId), 'tasks-count'),
  });
