/*
 * Keeps the saved reports of the reporting dashboard and loads the figures behind a report. A
 * saved report is stored in three parts: its rows in `reportings`, the report with its
 * `reportingIds`, and its id on the root, which the selector follows in the opposite direction.
 * The figures loaded on demand take another path: they go back to the caller and are not written
 * to the store here.
 */
import { pick } from '@/data/api/body';
import { type ReportFields, reportingDashboardRequests as requests } from '@/data/api/reporting';
import { ABORT_CONTROLLER_NAMES } from '@/data/manager/abortControllers';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import { requestAllPages } from '@/data/manager/requestAllPages';
import type { Store } from '@/data/manager/storeTypes';
import type { ReportingDashboardItem, ReportingRow } from '@/data/model';
import type { Id } from '@/data/model/server';
import { derived } from '../derived';
import { idsOf } from '../idLists';

/**
 * The fields that may go into a request body. `pick` leaves out the rest of the param, such as
 * `reportingDashboard` and `reportingId`, so a new field has to be added here to be sent.
 */
const fieldNames = [
  'name',
  'projects',
  'graphResult',
  'graphOption',
  'valOptions',
  'rowOptions',
  'colOptions',
  'dateGrain',
  'timeGrain',
  'start',
  'finish',
] as const;

interface Report extends ReportFields {
  /** The rows to keep with it. */
  reportingDashboard?: readonly ReportingRow[];
}

/**
 * The rows come from the caller and not from the answer. Leaving them out stores an empty
 * `reportingIds`, so an update that should keep its rows must pass them again.
 */
function setReportingDashboard(
  store: Store,
  item: ReportingDashboardItem,
  rows: readonly ReportingRow[] = [],
) {
  store.collections.get('reportings').setEntities(rows);
  store.collections.get('reportingDashboardItems').setEntity({ ...item, reportingIds: idsOf(rows) });
  store.root.updateEntityArray('reportingDashboardItemsIds', [item.id]);
}

const withRows = derived((item: ReportingDashboardItem, rows: { reportings: ReportingRow[] }) => ({
  ...item,
  ...rows,
}));

export const selectReportingDashboardItems = selector(({ store: { root, collections } }) => ({
  reportingDashboardItems: collections
    .get('reportingDashboardItems')
    .getEntities(root.getEntity().reportingDashboardItemsIds)
    .map((item) =>
      withRows(item, { reportings: collections.get('reportings').getEntities(item.reportingIds) }),
    ),
}));

export const fetchReportingDashboardItems = fetcher({
  requestName: 'fetchReportingDashboardItems',
  fetch: ({ clients }: RequestContext<void>) => requests.getAll(clients.restClient),
  onSuccess: ({ store, response: { result } }) => {
    store.collections.get('reportingDashboardItems').setEntities(result);
    // Replaces the list, so a report that the server no longer returns disappears from the
    // selector.
    store.root.setEntity({ reportingDashboardItemsIds: idsOf(result) });
  },
});

export const createReportingDashboardItem = modifier({
  requestName: 'createReportingDashboardItem',
  modify: ({ clients, param }: RequestContext<Report>) =>
    requests.create(clients.restClient, pick(param, fieldNames)),
  onSuccess: ({ store, response, param }) =>
    response && setReportingDashboard(store, response.result, param.reportingDashboard),
});

export const updateReportingDashboardItem = modifier({
  requestName: 'updateReportingDashboardItem',
  modify: ({ clients, param }: RequestContext<Report & { reportingId: Id }>) =>
    requests.update(clients.restClient, param.reportingId, pick(param, fieldNames)),
  onSuccess: ({ store, response, param }) =>
    response && setReportingDashboard(store, response.result, param.reportingDashboard),
});

export const deleteReportingDashboardItem = modifier({
  requestName: 'deleteReportingDashboardItem',
  modify: ({ clients, param }: RequestContext<{ reportingId: Id }>) =>
    requests.delete(clients.restClient, param.reportingId),
  // The report and its rows stay in their collections; without the id on the root they are no
  // longer selected.
  onSuccess: ({ store, param }) =>
    store.root.removeEntityArray('reportingDashboardItemsIds', [param.reportingId]),
});

const MODELS = ['member', 'timelog', 'task', 'tasklist', 'project'] as const;
/**
 * Partial, because a model that no option names has no key in the result.
 */
type Rows = Partial<Record<(typeof MODELS)[number], Record<string, unknown>[]>>;

/** Options name a model and its field, as "task.name" does. */
function getModels({ colOptions, rowOptions, valOptions }: ReportFields) {
  const options = [colOptions, rowOptions, valOptions].flat();
  // The dot in the prefix keeps 'tasklist.name' from counting as a task. Columns 'task.name' with
  // rows ['tasklist.name', 'task.status'] give ['task', 'tasklist'], the set removing the second
  // task. Missing options and unknown models add nothing.
  return [...new Set(options.flatMap((option) => MODELS.filter((model) => option?.startsWith(`${model}.`))))];
}

export const fetchReportingDashboardItemDataOnDemand = load({
  requestName: 'fetchReportingDashboardItemDataOnDemand',
  abortControllerName: ABORT_CONTROLLER_NAMES.FETCH_REPORTING_DASHBOARD_ITEM,
  fetch: async (
    { clients: { restClient }, param }: RequestContext<ReportFields & { page?: number; pageSize?: number }>,
    abortController,
  ): Promise<Rows> => {
    // The models are loaded side by side, through as many pages as `requestAllPages` needs, and
    // share one abort signal.
    const loads = getModels(param).map(async (model) => {
      const { result } = await requestAllPages({
        restClient,
        requestFn: requests.getData,
        urlFilters: { model, ...param },
        abortSignal: abortController?.signal,
      });
      return [model, result];
    });
    // If one model fails, the whole load fails and no partial result is returned. When the options
    // name no model, nothing is requested and the result is an empty object.
    return Object.fromEntries(await Promise.all(loads));
  },
});
