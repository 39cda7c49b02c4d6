import type { Store } from '@/data/manager/storeTypes';
import type { OccupancyRate, User } from '@/data/model';
import type { OccupancyRates } from '@/data/model/server';
import { getDateObjFromDateString } from '@/data/time';

/** The list of the root that holds the ids of each kind of rates. */
const rootLists = {
  occupancyRates: 'occupancyRatesIds',
  occupancyRatesWeekly: 'occupancyRatesWeeklyIds',
  occupancyRatesMonthly: 'occupancyRatesMonthlyIds',
  occupancyRatesQuarterly: 'occupancyRatesQuarterlyIds',
  occupancyRatesSemester: 'occupancyRatesSemesterIds',
  occupancyRatesYearly: 'occupancyRatesYearlyIds',
} as const satisfies Record<keyof OccupancyRates, keyof User>;
const kinds = Object.keys(rootLists) as (keyof OccupancyRates)[];

/** Takes over the rates of an answer; with `clearStore` they replace all rates of the members. */
export function updateOccupancyRates({
  store,
  response,
  membersIds = [],
  clearStore = false,
}: {
  store: Store;
  response?: OccupancyRates | null;
  membersIds?: readonly OccupancyRate['memberId'][];
  clearStore?: boolean;
}) {
  const root = store.root.getEntity();
  const rates = store.collections.get('taskTimelogsOccupancy');
  const isReplaced = (id: OccupancyRate['id']) => {
    const rate = clearStore && rates.getEntity(id);
    return !!rate && membersIds.includes(rate.memberId);
  };

  const lists: Partial<User> = {};
  const received: OccupancyRate[] = [];
  for (const kind of kinds) {
    const ofKind = response?.[kind] ?? [];
    if (ofKind.length === 0 && !clearStore) continue;
    const kept = (root[rootLists[kind]] ?? []).filter((id) => !isReplaced(id));
    lists[rootLists[kind]] = [...new Set([...kept, ...ofKind.map((rate) => rate.id)])];
    received.push(...ofKind);
  }
  store.root.setEntity(lists);
  rates.setEntities(received);
}

export const setOccupancyRateDates = (rate: OccupancyRate) => ({
  ...rate,
  start: getDateObjFromDateString(rate.start),
  finish: getDateObjFromDateString(rate.finish),
});

/** The rates of one kind that some members have, in the order in which they were first stored. */
export function getOccupancyRates(
  store: Store,
  kind: keyof OccupancyRates,
  membersIds: readonly OccupancyRate['memberId'][],
) {
  if (membersIds.length === 0) return [];
  const listed = new Set(store.root.getEntity()[rootLists[kind]]);
  return store.collections
    .get('taskTimelogsOccupancy')
    .getAllEntities()
    .filter(({ id, memberId }) => listed.has(id) && membersIds.includes(memberId))
    .map(setOccupancyRateDates);
}
