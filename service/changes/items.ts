import type * as Server from '@/data/model/server';
import type { Item, State, User } from '../state';

export const siblingsOf = (state: State, item: Item): Server.Id[] =>
  item.parent === null ? state.users.get(item.user)!.items : state.items.get(item.parent)!.children;

/** Takes an id out of a list, if it is there. */
export const takeOut = (list: Server.Id[], id: Server.Id) => {
  const place = list.indexOf(id);
  if (place >= 0) list.splice(place, 1);
};

/** Puts an item at a place of a folder, or of the top level. */
export const placeItem = (state: State, item: Item, parent: Server.Id | null, position: number) => {
  takeOut(siblingsOf(state, item), item.id);
  item.parent = parent;
  siblingsOf(state, item).splice(position, 0, item.id);
};

export const itemsOf = (state: State, project: Server.Id): Item[] =>
  [...state.items.values()].filter((item) => item.project === project);

export const removeItem = (state: State, item: Item) => {
  takeOut(siblingsOf(state, item), item.id);
  state.items.delete(item.id);
};

export const isFolderOf = (user: User, item: Item | undefined): item is Item =>
  item?.user === user.id && item.project === null;
