/*
 * Loads and changes the widgets on the user's personal dashboard, together with the pages of tasks
 * inside them. The root's `personalDashboardItemsIds` says which widgets are shown and in what
 * order, while their contents sit in the `personalDashboardItems` collection. Answers that bring a
 * widget go through `setItem`, which lets `setWidgetTasks` work out what to keep of its tasks;
 * single changes of place go through `placeItem`. The selectors join ids, widgets and tasks again
 * for the reader.
 */
import * as dashboardsApi from '@/data/api/dashboards';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { PersonalDashboardItem, Task } from '@/data/model';
import type { Envelope, Id, PersonalWidget } from '@/data/model/server';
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

const getItem = ({ collections }: Store, id: Id) => collections.get('personalDashboardItems').getEntity(id);

function setItem(store: Store, item: PersonalWidget, page?: TaskPage) {
  // The stored item has to be read before it is overwritten below, as `setWidgetTasks` works from
  // the widget's earlier state. `page` is left out when the answer does not belong to a page
  // request, as after a creation or a sort.
  const loaded = setWidgetTasks(store, item.id, getItem(store, item.id), item.tasks, page);
  // What `setWidgetTasks` returns is spread last, so it wins over fields of the same name in the
  // answer.
  store.collections.get('personalDashboardItems').setEntity({ ...item, ...loaded });
}

/**
 * Used for a new id as well as for one that changes place. A dashboard that has not been loaded
 * counts as an empty list.
 */
function placeItem({ root }: Store, id: Id, position: number) {
  const { personalDashboardItemsIds: ids = [] } = root.getEntity();
  root.setEntity({ personalDashboardItemsIds: placeId(ids, id, position) });
}

/**
 * `found` is spread last, so its tasks replace any that the item holds itself.
 */
const withTasks = derived((item: PersonalDashboardItem, found: { tasks: Task[] }) => ({ ...item, ...found }));

export const getPersonalDashboardItems = selector(({ store }) => ({
  personalDashboardItems: store.collections
    .get('personalDashboardItems')
    .getEntities(store.root.getEntity().personalDashboardItemsIds)
    .map((item) => withTasks(item, { tasks: getWidgetTasks(store, item) })),
}));

export const getAvailableWidgetTypes = selector(({ store }) => {
  const { widgetsIds, personalDashboardItemsIds: taken = [] } = store.root.getEntity();
  const types = store.collections.get('widgets').getEntities(widgetsIds);
  // An item on the dashboard shares its id with its widget type, so the ids can be compared
  // directly: with types [w1, w2, w3] and w2 on the dashboard, w1 and w3 remain available.
  return { availableWidgetTypes: types.filter(({ id }) => !taken.includes(id)) };
});

export const getWidgetElement = selector(({ store }) => ({
  widgetElements: store.collections.get('widgetElements').getAllEntities(),
}));

/**
 * Shared by the two requests below, which differ in their name and in being a `fetcher` or a
 * `load`. No single widget is concerned, so `getWidgetPage` gets undefined in place of a stored
 * item, and the page asked for applies to the widgets alike.
 */
const wholeDashboard = {
  getParam: ({ rawParam }: { rawParam: { page?: number; size?: number } | undefined }) =>
    getWidgetPage(undefined, rawParam),
  fetch: ({ clients, param }: RequestContext<PageAsked>) =>
    dashboardsApi.getPersonalDashboard(clients.restClient, pageQuery(param.page, param.pageSize)),
  onSuccess: (answer: {
    store: Store;
    param: PageAsked;
    response: Envelope<{ widgets: PersonalWidget[] }>;
    isRepeated?: boolean;
  }) => {
    const { store, param: asked, response, isRepeated } = answer;
    for (const item of response.result.widgets) setItem(store, item, { asked, isRepeated });
    // Comes after the loop so that the root does not name widgets that are not stored yet. Widgets
    // missing from the answer leave the dashboard.
    store.root.setEntity({ personalDashboardItemsIds: idsOf(response.result.widgets) });
  },
};

export const fetchPersonalDashboardItems = fetcher({
  requestName: 'fetchPersonalDashboardItems',
  ...wholeDashboard,
});
export const modifyPersonalDashboardItems = load({
  requestName: 'modifyPersonalDashboardItems',
  ...wholeDashboard,
});

/** Loads a page of one widget's tasks. */
export const modifyPersonalDashboardItem = load({
  requestName: 'modifyPersonalDashboardItem',
  // The page depends on what the store already holds of this widget, so the stored item is passed
  // along with the caller's wishes.
  getParam: ({ store, rawParam }: { store: Store; rawParam: { widgetId: Id } & WidgetPageRequest }) => ({
    widgetId: rawParam.widgetId,
    ...getWidgetPage(getItem(store, rawParam.widgetId), rawParam),
  }),
  // `requestPage` gets the widget's present list and chooses the page number handed to the
  // callback; the page size stays the one asked for. The last function tells it where the tasks
  // are in an answer.
  fetch: ({ clients, store, param: { widgetId, ...asked } }) =>
    requestPage(
      listOf(getItem(store, widgetId)),
      asked,
      (page) =>
        dashboardsApi.getPersonalDashboardItem(clients.restClient, widgetId, pageQuery(page, asked.pageSize)),
      ({ result }) => result.tasks,
    ),
  onSuccess: ({ store, param: asked, response: { result, page }, isRepeated }) =>
    setItem(store, result, { asked, page, isRepeated }),
});

export const createPersonalDashboardItem = modifier({
  requestName: 'createPersonalDashboardItem',
  modify: ({ clients, param }: RequestContext<{ personalDashboardItem: Id; position?: number }>) =>
    dashboardsApi.postPersonalDashboardItem(clients.restClient, param),
  onSuccess: ({ store, response }) => {
    if (!response) return;
    setItem(store, response.result);
    // Takes the position from the answer, because the caller may have left it out.
    placeItem(store, response.result.id, response.result.position);
  },
});

export const deletePersonalDashboardItem = modifier({
  requestName: 'deletePersonalDashboardItem',
  modify: ({ clients, param }: RequestContext<{ personalDashboardItemId: Id }>) =>
    dashboardsApi.deletePersonalDashboardItem(clients.restClient, param.personalDashboardItemId),
  // While the dashboard has not been loaded there is no list to remove from, and the step is
  // skipped.
  onSuccess: ({ store: { root }, param }) =>
    root.getEntity().personalDashboardItemsIds &&
    root.removeEntityArray('personalDashboardItemsIds', [param.personalDashboardItemId]),
});

/**
 * The shape a drag hands over: the moved widget is nested two levels deep, and the target counts
 * for its position alone. `getParam` flattens it to an id and a position.
 */
interface Move {
  personalDashboardItem: { personalDashboardItem: { id: Id } };
  targetPersonalDashboardItem: { position: number };
}

export const movePersonalDashboardItem = modifier({
  requestName: 'movePersonalDashboardItem',
  isOptimistic: true,
  getParam: ({ rawParam }: { rawParam: Move }) => ({
    id: rawParam.personalDashboardItem.personalDashboardItem.id,
    position: rawParam.targetPersonalDashboardItem.position,
  }),
  modify: ({ clients, param: { id, position } }) =>
    dashboardsApi.patchPersonalDashboardItem(clients.restClient, id, { position }),
  // Works from the param alone, so the optimistic move needs nothing from the answer.
  onSuccess: ({ store, param }) => placeItem(store, param.id, param.position),
});

export const sortPersonalDashboardItem = modifier({
  requestName: 'sortPersonalDashboardItem',
  modify: ({ clients, param }: RequestContext<{ personalDashboardItem: { id: Id }; orderBy: string }>) =>
    dashboardsApi.patchPersonalDashboardItem(clients.restClient, param.personalDashboardItem.id, param),
  // The sorted tasks come with the answer and are stored without page details.
  onSuccess: ({ store, response }) => response && setItem(store, response.result),
});
