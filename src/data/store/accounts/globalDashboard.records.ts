import * as globalDashboardApi from '@/data/api/globalDashboard';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { GlobalDashboardItem } from '@/data/model';
import type { Id } from '@/data/model/server';
import { idsOf, placeId } from '../idLists';

type Fields = Omit<globalDashboardApi.GlobalWidgetFields, 'position'>;

/** The figures that an answer may bring along are the caller's. */
function addItem(store: Store, { data: _, ...item }: GlobalDashboardItem & { data?: unknown }) {
  store.collections.get('globalDashboardItems').setEntity(item);
  store.root.updateEntityArray('globalDashboardItemsIds', [item.id]);
}

export const selectGlobalDashboardItems = selector(({ store }) => ({
  globalDashboardItems: store.collections
    .get('globalDashboardItems')
    .getEntities(store.root.getEntity().globalDashboardItemsIds),
}));

export const fetchGlobalDashboardItems = fetcher({
  requestName: 'fetchGlobalDashboardItems',
  fetch: ({ clients, param }: RequestContext<{ projectIds?: readonly Id[] } | undefined>) =>
    globalDashboardApi.getGlobalDashboardItems(clients.restClient, param),
  onSuccess: ({ store, response: { result } }) => {
    store.collections.get('globalDashboardItems').setEntities(result);
    store.root.setEntity({ globalDashboardItemsIds: idsOf(result) });
  },
});

export const fetchGlobalDashboardItem = load({
  requestName: 'fetchGlobalDashboardItem',
  fetch: ({ clients, param }: RequestContext<Id>) =>
    globalDashboardApi.getGlobalDashboardItem(clients.restClient, param),
});

export const fetchGlobalDashboardOneProject = load({
  requestName: 'fetchGlobalDashboardOneProject',
  fetch: ({ clients, param }: RequestContext<Id>) =>
    globalDashboardApi.getGlobalDashboardProject(clients.restClient, param),
});

export const createGlobalDashboardItem = modifier({
  requestName: 'createGlobalDashboardItem',
  modify: ({ clients, param }: RequestContext<Fields>) =>
    globalDashboardApi.postGlobalDashboardItem(clients.restClient, param),
  onSuccess: ({ store, response }) => response && addItem(store, response.result),
});

export const updateGlobalDashboardItem = modifier({
  requestName: 'updateGlobalDashboardItem',
  modify: ({ clients, param }: RequestContext<Fields & { dashboardItemId: Id }>) =>
    globalDashboardApi.patchGlobalDashboardItem(clients.restClient, param),
  onSuccess: ({ store, response }) => response && addItem(store, response.result),
});

interface ItemMove {
  globalDashboardItem: { globalDashboardItem: { id: Id } };
  targetGlobalDashboardItem: { position: number };
}

export const moveGlobalDashboardItem = modifier({
  requestName: 'moveGlobalDashboardItem',
  isOptimistic: true,
  modify: ({ clients, param }: RequestContext<ItemMove>) =>
    globalDashboardApi.patchGlobalDashboardItem(clients.restClient, {
      dashboardItemId: param.globalDashboardItem.globalDashboardItem.id,
      position: param.targetGlobalDashboardItem.position,
    }),
  onSuccess: ({
    store: { root },
    param: { globalDashboardItem: moved, targetGlobalDashboardItem: target },
  }) => {
    const { globalDashboardItemsIds: ids = [] } = root.getEntity();
    root.setEntity({ globalDashboardItemsIds: placeId(ids, moved.globalDashboardItem.id, target.position) });
  },
});

export const deleteGlobalDashboardItem = modifier({
  requestName: 'deleteGlobalDashboardItem',
  modify: ({ clients, param }: RequestContext<{ globalDashboardItemId: Id }>) =>
    globalDashboardApi.deleteGlobalDashboardItem(clients.restClient, param.globalDashboardItemId),
  onSuccess: ({ store: { root }, param }) => {
    if (!root.getEntity().globalDashboardItemsIds) return;
    root.removeEntityArray('globalDashboardItemsIds', [param.globalDashboardItemId]);
  },
});
