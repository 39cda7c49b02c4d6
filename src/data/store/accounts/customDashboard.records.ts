import * as dashboardsApi from '@/data/api/dashboards';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { DashboardItem, Member, Project, Tag, Task } from '@/data/model';
import type { Color, CustomWidget, Envelope, Id } from '@/data/model/server';
import { derived } from '../derived';
import { idsOf, placeId } from '../idLists';
import { type PageAsked, requestPage } from '../pagedLists';
import {
  getWidgetPage,
  getWidgetTasks,
  listOf,
  pageQuery,
  setWidgetTasks,
  type TaskPage,
  type WidgetPageRequest,
} from './widgets';

interface OfItem {
  dashboardItemId: Id;
}

/** What an item is narrowed to; missing also where the store lacks it. */
interface Subjects {
  project?: Project;
  member?: Member;
  tag?: Tag;
}
export type DetailedDashboardItem = Omit<DashboardItem, keyof Subjects> & Subjects;

const getItem = ({ collections }: Store, id: Id) => collections.get('dashboardItems').getEntity(id);

const withSubjects = derived(
  (item: DashboardItem, { project, member, tag }: Subjects): DetailedDashboardItem => ({
    ...item,
    project,
    member,
    tag,
  }),
);
const withTasks = derived((item: DetailedDashboardItem, found: { tasks: Task[] }) => ({ ...item, ...found }));

const getDetailed = ({ collections }: Store, item: DashboardItem) =>
  withSubjects(item, {
    project: collections.get('projects').getEntity(item.project),
    member: collections.get('members').getEntity(item.member),
    tag: collections.get('tags').getEntity(item.tag),
  });

function setDashboardItem(store: Store, { data, ...item }: CustomWidget, page?: TaskPage) {
  const loaded = setWidgetTasks(store, item.id, getItem(store, item.id), data, page);
  store.collections.get('dashboardItems').setEntity({ ...loaded, ...item });
  store.root.updateEntityArray('dashboardItemsIds', [item.id]);
}

export const getDashboardItems = selector(({ store }) => ({
  dashboardItems: store.collections
    .get('dashboardItems')
    .getEntities(store.root.getEntity().dashboardItemsIds)
    .map((item) => getDetailed(store, item)),
}));

export const getCurrentDashboardItem = selector(({ store, param }: { store: Store; param: OfItem }) => {
  const item = getItem(store, param.dashboardItemId);
  return {
    dashboardItem: item && withTasks(getDetailed(store, item), { tasks: getWidgetTasks(store, item) }),
  };
});

export const selectWidgetTypes = selector(({ store: { root, collections } }) => ({
  widgetTypes: collections.get('widgets').getEntities(root.getEntity().widgetsIds),
  widgetFilters: collections.get('widgetFilters').getEntities(root.getEntity().widgetFiltersIds),
}));

export const fetchWidgetTypes = fetcher({
  requestName: 'fetchWidgetTypes',
  fetch: ({ clients }: RequestContext<void>) => dashboardsApi.getWidgetTypes(clients.restClient),
  onSuccess: ({ store: { root, collections }, response }) => {
    const { widgets, filters } = response.result;
    collections.get('widgetFilters').setEntities(filters);
    collections.get('widgets').setEntities(widgets);
    root.setEntity({ widgetsIds: idsOf(widgets), widgetFiltersIds: filters.map(({ code }) => code) });
  },
});

/** The tiles only count their tasks: those that were loaded stay. */
const tiles = {
  fetch: ({ clients }: RequestContext<void>) => dashboardsApi.getCustomDashboard(clients.restClient),
  onSuccess: ({ store, response }: { store: Store; response: Envelope<CustomWidget[]> }) => {
    for (const { data, ...item } of response.result) {
      const { tasksIds = [] } = getItem(store, item.id) ?? {};
      const tasksLeft = Math.max(0, data.count - tasksIds.length);
      store.collections
        .get('dashboardItems')
        .setEntity({ ...item, tasksCount: data.count, tasksIds, tasksLeft });
    }
    store.root.setEntity({ dashboardItemsIds: idsOf(response.result) });
  },
};

export const fetchDashboardItems = fetcher({ requestName: 'fetchDashboardItems', ...tiles });
export const modifyDashboardItems = load({ requestName: 'modifyDashboardItems', ...tiles });

const taskPage = {
  getParam: ({ store, rawParam }: { store: Store; rawParam: OfItem & WidgetPageRequest }) => ({
    dashboardItemId: rawParam.dashboardItemId,
    ...getWidgetPage(getItem(store, rawParam.dashboardItemId), rawParam),
  }),
  fetch: ({ clients, store, param: { dashboardItemId: id, ...asked } }: RequestContext<OfItem & PageAsked>) =>
    requestPage(
      listOf(getItem(store, id)),
      asked,
      (page) => dashboardsApi.getCustomDashboardItem(clients.restClient, id, pageQuery(page, asked.pageSize)),
      ({ result }) => result.data,
    ),
  onSuccess: (answer: {
    store: Store;
    param: PageAsked;
    response: { result: CustomWidget; page: number };
    isRepeated?: boolean;
  }) => {
    const { store, param: asked, response, isRepeated } = answer;
    setDashboardItem(store, response.result, { asked, page: response.page, isRepeated });
  },
};

export const fetchDashboardItem = fetcher({ requestName: 'fetchDashboardItem', ...taskPage });
export const modifyDashboardItem = load({ requestName: 'modifyDashboardItem', ...taskPage });

export const createDashboardItem = modifier({
  requestName: 'createDashboardItem',
  modify: ({ clients, param }: RequestContext<dashboardsApi.CustomWidgetFields & { widgetTypeId: Id }>) =>
    dashboardsApi.postCustomDashboardItem(clients.restClient, param),
  onSuccess: ({ store, response }) => response && setDashboardItem(store, response.result),
});

export const updateDashboardItem = modifier({
  requestName: 'updateDashboardItem',
  modify: ({ clients, param }: RequestContext<OfItem & dashboardsApi.CustomWidgetFields>) =>
    dashboardsApi.patchCustomDashboardItem(clients.restClient, param),
  onSuccess: ({ store, response }) => response && setDashboardItem(store, response.result),
});

export const updateDashboardItemColor = modifier({
  requestName: 'updateDashboardItemColor',
  isOptimistic: true,
  modify: ({ clients, param: { dashboardItemId, color } }: RequestContext<OfItem & { color: Color }>) =>
    dashboardsApi.patchCustomDashboardItem(clients.restClient, { dashboardItemId, color }),
  onSuccess: ({ store, param: { dashboardItemId: id, color } }) =>
    store.collections.get('dashboardItems').updateEntity({ id, color }),
});

interface Move {
  favoritesItem: { favoritesItem: { id: Id } };
  targetFavoritesItem: { position: number };
}

export const moveFavoritesItem = modifier({
  requestName: 'moveFavoritesItem',
  isOptimistic: true,
  getParam: ({ rawParam }: { rawParam: Move }) => ({
    dashboardItemId: rawParam.favoritesItem.favoritesItem.id,
    position: rawParam.targetFavoritesItem.position,
  }),
  modify: ({ clients, param }) => dashboardsApi.patchCustomDashboardItem(clients.restClient, param),
  onSuccess: ({ store: { root }, param: { dashboardItemId, position } }) =>
    root.setEntity({
      dashboardItemsIds: placeId(root.getEntity().dashboardItemsIds ?? [], dashboardItemId, position),
    }),
});

export const deleteDashboardItem = modifier({
  requestName: 'deleteDashboardItem',
  modify: ({ clients, param }: RequestContext<OfItem>) =>
    dashboardsApi.deleteCustomDashboardItem(clients.restClient, param.dashboardItemId),
  onSuccess: ({ store: { root }, param }) =>
    root.getEntity().dashboardItemsIds &&
    root.removeEntityArray('dashboardItemsIds', [param.dashboardItemId]),
});
