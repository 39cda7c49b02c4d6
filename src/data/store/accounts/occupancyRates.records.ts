import * as occupancyRatesApi from '@/data/api/occupancyRates';
import { ABORT_CONTROLLER_NAMES } from '@/data/manager/abortControllers';
import { type RequestContext, refetchable, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id, OccupancyRates, PeriodType } from '@/data/model/server';
import { getOccupancyRates, updateOccupancyRates } from '../tasks/occupancyRates';

export const ABBR_SELECTION_TYPES = {
  DAY: 'd',
  WEEK: 'w',
  MONTH: 'm',
  QUARTER: '3m',
  SEMESTER: '6m',
  YEAR: 'y',
} as const satisfies Record<string, PeriodType>;
export const AVAILABLE_SECTION_TYPES: readonly PeriodType[] = Object.values(ABBR_SELECTION_TYPES);

const kinds: Record<PeriodType, keyof OccupancyRates> = {
  d: 'occupancyRates',
  w: 'occupancyRatesWeekly',
  m: 'occupancyRatesMonthly',
  '3m': 'occupancyRatesQuarterly',
  '6m': 'occupancyRatesSemester',
  y: 'occupancyRatesYearly',
};

export const fetchMemberOccupancyRate = refetchable({
  requestName: 'fetchMemberOccupancyRate',
  abortControllerName: ABORT_CONTROLLER_NAMES.FETCH_MEMBER_OCCUPANCY_RATES,
  singleRequest: true,
  fetch: (
    {
      clients,
      param,
    }: RequestContext<occupancyRatesApi.OccupancyQuery & { accountId: Id; clearStore?: boolean }>,
    abortController,
  ) =>
    occupancyRatesApi.getMemberOccupancyRate(
      clients.restClient,
      param.accountId,
      param,
      abortController?.signal,
    ),
  onSuccess: ({ store, param: { membersIds, clearStore }, response }) =>
    updateOccupancyRates({ store, response: response.result, membersIds: membersIds ?? [], clearStore }),
});

export const getOccupancyRatesByMembers = selector(
  ({
    store,
    param,
  }: {
    store: Store;
    param: { membersIds: readonly Id[]; periodTypes?: readonly PeriodType[] };
  }) => {
    const rates: { [Kind in keyof OccupancyRates]?: ReturnType<typeof getOccupancyRates> } = {};
    for (const type of param.periodTypes ?? AVAILABLE_SECTION_TYPES) {
      rates[kinds[type]] = getOccupancyRates(store, kinds[type], param.membersIds);
    }
    return rates;
  },
);
