import { defineCollection } from './collection';
import type { Member } from './members';
import type * as Server from './server';

/** A folder or a project in the side bar. Its place is its index in its folder's or the user's `itemsIds`. */
export interface Item
  extends Pick<Server.SidebarItem, 'id' | 'color'>,
    Partial<Pick<Server.SidebarItem, 'name' | 'taskCount' | 'taskDoneCount'>> {
  /** None for a folder. */
  project: Server.Id | null;
  itemsIds: Server.Id[];
  assignedMembers?: { member: Member; permissionId?: Server.Level }[];
}

export const itemsDef = defineCollection<
  Item,
  { color: string | null; parent: unknown; position: unknown }
>()({
  key: 'items',
  idKey: 'id',
});
