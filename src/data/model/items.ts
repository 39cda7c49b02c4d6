import { defineCollection } from './collection';
import { mapDBColorToColor } from './projectColors';
import type * as Server from './server';

/** A folder or a project in the side bar. Its place is its index in its folder's or the user's `itemsIds`. */
export interface Item
  extends Pick<Server.SidebarItem, 'id' | 'taskCount' | 'taskDoneCount'>,
    Partial<Pick<Server.SidebarItem, 'name'>> {
  color: Server.Color;
  /** None for a folder. */
  project: Server.Id | null;
  itemsIds: Server.Id[];
  count?: number;
}

export const itemsDef = defineCollection<
  Item,
  { color: string | null; parent: unknown; position: unknown }
>()({
  key: 'items',
  idKey: 'id',
  entitySetter: ({ parent: _, position: __, ...item }) =>
    ({ ...item, color: mapDBColorToColor(item.color) }) as Item,
});

export const ITEMS_INPUTS_LENGTHS = { ADD_PROJECT_INPUT_LENGTH: 50, ADD_FOLDER_INPUT_LENGTH: 50 } as const;
