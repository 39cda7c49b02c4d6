import type { Store } from '@/data/manager/storeTypes';
import type { Item } from '@/data/model';
import type { Color, Id } from '@/data/model/server';
import { derived } from '../derived';
import { placeId } from '../idLists';

/** An item of the side bar; one inside a folder names it. */
export interface ItemEntry extends Item {
  parentItemId?: Id;
}

const inFolder = derived((item: Item, folder: { parentItemId: Id }): ItemEntry => ({ ...item, ...folder }));

const getItemsIds = ({ root, collections }: Store, parentItemId: Id | null | undefined) =>
  (parentItemId ? collections.get('items').getEntity(parentItemId)?.itemsIds : root.getEntity().itemsIds) ??
  [];

const setItemsIds = ({ root, collections }: Store, parentItemId: Id | null | undefined, itemsIds: Id[]) =>
  parentItemId
    ? collections.get('items').setEntity({ id: parentItemId, itemsIds })
    : root.setEntity({ itemsIds });

const takeOut = (store: Store, parentItemId: Id | null | undefined, itemId: Id) =>
  setItemsIds(
    store,
    parentItemId,
    getItemsIds(store, parentItemId).filter((id) => id !== itemId),
  );

/** What is in a folder, or at the top level. */
export function getItemsIn(store: Store, parentItemId?: Id | null): ItemEntry[] {
  const items = store.collections.get('items').getEntities(getItemsIds(store, parentItemId));
  return parentItemId ? items.map((item) => inFolder(item, { parentItemId })) : items;
}

/** The whole side bar from top to bottom, each folder followed by its content. */
export const getAllItems = (store: Store) =>
  getItemsIn(store).flatMap((item) => [item, ...getItemsIn(store, item.id)]);

export const getParentItemId = (store: Store, itemId: Id) =>
  getItemsIn(store).find(({ itemsIds }) => itemsIds?.includes(itemId))?.id;

export const findProjectItem = (store: Store, projectId: Id) =>
  getAllItems(store).find(({ project }) => project === projectId);

/** Takes an item out of the side bar and its project out of the dashboards. */
export function removeItem(store: Store, itemId: Id) {
  takeOut(store, getParentItemId(store, itemId), itemId);
  const project = store.collections.get('items').getEntity(itemId)?.project;
  if (project) removeFromDashboards(store, project);
}

function removeFromDashboards({ root, collections }: Store, project: Id) {
  const { dashboardItemsIds, globalDashboardItemsIds } = root.getEntity();
  const widgets = collections.get('dashboardItems');
  const globalWidgets = collections.get('globalDashboardItems');
  const ofProject = globalWidgets
    .getEntities(globalDashboardItemsIds)
    .filter(({ projects }) => projects.includes(project));
  const emptied = ofProject.filter(({ projects }) => projects.length === 1).map(({ id }) => id);
  for (const { id } of ofProject) {
    if (!emptied.includes(id)) globalWidgets.removeEntityArray(id, 'projects', [project]);
  }
  root.setEntity({
    ...(dashboardItemsIds && {
      dashboardItemsIds: dashboardItemsIds.filter((id) => widgets.getEntity(id)?.project !== project),
    }),
    ...(globalDashboardItemsIds && {
      globalDashboardItemsIds: globalDashboardItemsIds.filter((id) => !emptied.includes(id)),
    }),
  });
}

/** Puts an item into a folder; null is the top level, and without a folder it moves where it is. */
export function moveItemInTree(
  store: Store,
  itemId: Id,
  { parentItemId, position }: { parentItemId?: Id | null; position: number },
) {
  const source = getParentItemId(store, itemId) ?? null;
  const target = parentItemId === undefined ? source : parentItemId;
  if (target !== source) takeOut(store, source, itemId);
  setItemsIds(store, target, placeId(getItemsIds(store, target), itemId, position));
}

export const setItemColor = ({ collections }: Store, { itemId, color }: { itemId: Id; color: Color }) =>
  collections.get('items').updateEntity({ id: itemId, color });

type TaskCounts = Pick<Item, 'count' | 'taskCount' | 'taskDoneCount'>;

/** Counts the tasks of a folder, or else of a project's item. */
export function setItemTaskCount(
  store: Store,
  { projectId, parentItemId, ...counts }: TaskCounts & { projectId?: Id; parentItemId?: Id },
) {
  const item = getAllItems(store).find(({ id, project }) =>
    parentItemId ? id === parentItemId : project === projectId,
  );
  if (item) store.collections.get('items').setEntity({ id: item.id, ...counts });
}
